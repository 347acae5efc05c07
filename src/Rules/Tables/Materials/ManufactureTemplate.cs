/*
 * Holds the workshop's recipes, one row each, with the output, up to three materials, the gold,
 * the limit and the chance. ManufactureTemplate only names the table as eManufacture; the rest
 * comes from its generic base.
 */
namespace Rules.Tables;

/// <summary>A recipe of the workshop.</summary>
public sealed class ManufactureInfo : BaseStandardContext
{
    public CharacterConstant m_eCharacterConstant;
    public CraftMainType m_eCraftMainType;
    public CraftSubType m_eCraftSubType;
    public int m_iManufactureLevel;
    public CraftOutputTableType m_eCraftOutputTableType;
    /// <summary>
    /// The id means nothing without the type field that By names, so the two must change together.
    /// The three materials below follow the same pattern, each with an amount as well.
    /// </summary>
    [By(nameof(m_eCraftOutputTableType))] public uint m_uOutputReferenceTIDRef;
    public CraftMaterialTableType m_eCraftMaterialTableType1;
    [By(nameof(m_eCraftMaterialTableType1))] public uint m_uMaterialReferenceTIDRef1;
    public int m_iMaterialValue1;
    public CraftMaterialTableType m_eCraftMaterialTableType2;
    [By(nameof(m_eCraftMaterialTableType2))] public uint m_uMaterialReferenceTIDRef2;
    public int m_iMaterialValue2;
    public CraftMaterialTableType m_eCraftMaterialTableType3;
    [By(nameof(m_eCraftMaterialTableType3))] public uint m_uMaterialReferenceTIDRef3;
    public int m_iMaterialValue3;
    public int m_iCraftGold;
    public int m_iCraftLimit;
    public float m_fChance;
    public CraftResultType m_eCraftResultType;
    /// <summary>At 0 nobody can make it.</summary>
    public int m_iisDisplayBool;
}

public sealed class ManufactureTemplate : BaseStandardTemplate<ManufactureInfo>
{
    public override eTemplateType GetTemplateType() => eTemplateType.eManufacture;
}
