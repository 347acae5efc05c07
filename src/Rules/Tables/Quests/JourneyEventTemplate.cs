/*
 * Holds the steps of a newcomer's journey as rows, each with a goal, a reward and the id of the
 * next step. Unlike AchieveInfo, it has an achieve type but no reference id beside it.
 */
namespace Rules.Tables;

/// <summary>A step of a newcomer's journey.</summary>
public sealed class JourneyEventInfo : BaseStandardContext
{
    public uint m_uGroupID;
    public uint m_uNameStringTIDRef;
    public uint m_uInfoStringTIDRef;
    public string m_szIconBg = "";
    public int m_iJourneyStep;
    public uint m_uNextJourneyEventTIDRef;
    public JourneyType m_eJourneyType;
    public AchieveType m_eAchieveType;
    public int m_iClearValue;
    public RewardType m_eRewardType;
    [By(nameof(m_eRewardType))] public uint m_uRewardTIDRef;
    public int m_iRewardValue;
}

public sealed class JourneyEventTemplate : BaseStandardTemplate<JourneyEventInfo>
{
    public override eTemplateType GetTemplateType() => eTemplateType.eJourneyEvent;
}
