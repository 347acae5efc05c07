/*
 * Lists the steps of awakening for costumes, with the chance, added value and gold of each; a row
 * is told by its grade and step together.
 */
namespace Rules.Tables;

/// <summary>A step of a costume's awakening.</summary>
public sealed class ItemCostumeAwakeInfo : BaseStandardContext
{
    public GradeType m_eGradeType;
    public int m_iAwakeStep;
    public float m_fAwakeChance;
    public float m_fAwakeAddValue;
    public int m_iAwakeGold;
}

public sealed class ItemCostumeAwakeTemplate : BaseStandardTemplate<ItemCostumeAwakeInfo>
{
    public override eTemplateType GetTemplateType() => eTemplateType.eItemCostumeAwake;
}
