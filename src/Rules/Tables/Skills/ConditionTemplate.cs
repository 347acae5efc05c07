/*
 * Holds conditions: whom they concern, what they do, how strongly, how long and with what effects.
 * ConditionTemplate binds the rows to eCondition.
 */
namespace Rules.Tables;

/// <summary>A condition: what it does to somebody, and for how long.</summary>
public sealed class ConditionInfo : BaseStandardContext
{
    [To(eTemplateType.eString)] public uint m_uStringNameTIDRef;
    [To(eTemplateType.eString)] public uint m_uStringDescTIDRef;
    public TargetType m_eTarget;
    public UseType m_eUse;
    public ConditionType m_eCondition;
    public float m_fTime;
    /// <summary>Out of 100,000.</summary>
    public int m_iRate;
    public float m_fValue;
    /// <summary>
    /// Points back into this same table, so one condition can lead to another; follow links with
    /// care not to go round in a ring.
    /// </summary>
    [To(eTemplateType.eCondition)] public uint m_uLinkID;
    public string m_szActionEffect = "";
    [To(eTemplateType.eCommonEffect)] public string m_szEffect = "";
    public string m_szIconResource = "";
}

public sealed class ConditionTemplate : BaseStandardTemplate<ConditionInfo>
{
    public override eTemplateType GetTemplateType() => eTemplateType.eCondition;
}
