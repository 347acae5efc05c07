namespace Rules.Tables;

/// <summary>What a content may give, for lists that only tell it.</summary>
public sealed class RewardInfoInfo : BaseStandardContext
{
    public uint m_uGroupID;
    public uint m_uNameStringTIDRef;
    public GradeType m_eGrade;
    public string m_szIcon = "";
    public string m_szIconRarity = "";
    public uint m_uToolTipStringTIDRef;
}

public sealed class RewardInfoTemplate : BaseStandardTemplate<RewardInfoInfo>
{
    public override eTemplateType GetTemplateType() => eTemplateType.eRewardInfo;
}
