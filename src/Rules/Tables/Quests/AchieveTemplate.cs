/*
 * Holds the achievements as rows: texts, goal, reward and the id of the next one. AchieveTemplate
 * only names the table as eAchieve.
 */
namespace Rules.Tables;

/// <summary>An achievement.</summary>
public sealed class AchieveInfo : BaseStandardContext
{
    public string m_szName = "";
    public uint m_uGroupID;
    public uint m_uNameStringTIDRef;
    public uint m_uInfoStringTIDRef;
    public string m_szIcon = "";
    public AchieveDivision m_eDivision;
    public uint m_uNextAchieveTIDRef;
    public AchieveType m_eAchieveType;
    public AchievePlayType m_ePlayType;
    /// <summary>
    /// What this id refers to depends on the achieve type, as the reward id below depends on the
    /// reward type.
    /// </summary>
    [By(nameof(m_eAchieveType))] public uint m_uReferenceTIDRef;
    public int m_iClearValue;
    public string m_szScene = "";
    public string m_szAchieveID = "";
    public RewardType m_eRewardType;
    [By(nameof(m_eRewardType))] public uint m_uRewardTIDRef;
    public int m_iRewardValue;
    public bool m_bIsProgress;
}

public sealed class AchieveTemplate : BaseStandardTemplate<AchieveInfo>
{
    public override eTemplateType GetTemplateType() => eTemplateType.eAchieve;
}
