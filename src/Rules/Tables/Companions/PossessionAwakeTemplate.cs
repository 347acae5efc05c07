/*
 * Defines the steps of awakening, each with its chance, cost and bonus. A PossessionInfo row names
 * a whole group of them, and m_iStep tells the rows of the group apart.
 */
namespace Rules.Tables;

/// <summary>A step of a spirit's awakening.</summary>
public sealed class PossessionAwakeInfo : BaseStandardContext
{
    public uint m_uGroupID;
    public int m_iStep;
    public float m_fChance;
    public uint m_uAwakeStorageTIDRef;
    public int m_iAwakeValue;
    public int m_iAwakeGold;
    public StatusType m_eAwakeOption;
    public float m_fAwakeOptionValue;
    public float m_fIncreaseTime;
    /// <summary>
    /// Counts as a reference although "Ref" is missing, because "TID" is among the endings too; it
    /// names a text.
    /// </summary>
    public uint m_uOptionTypeStringTID;
    public string m_szTextureName = "";
    public string m_szAwakeIconImage = "";
    public string m_szAwakeIconImagePopup = "";
}

public sealed class PossessionAwakeTemplate : BaseStandardTemplate<PossessionAwakeInfo>
{
    public override eTemplateType GetTemplateType() => eTemplateType.ePossessionAwake;
}
