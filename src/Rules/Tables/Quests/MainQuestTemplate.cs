/*
 * Holds the main missions: what has to be achieved, what it pays and which mission comes next.
 * MainQuestTemplate binds the rows to eMainQuest and leaves the rest to its base class.
 */
namespace Rules.Tables;

/// <summary>A main mission. One follows the other.</summary>
public sealed class MainQuestInfo : BaseStandardContext
{
    public uint m_uNameStringTIDRef;
    public uint m_uDescStringTIDRef;
    public string m_szIconBg = "";
    public LobbyModeType m_eLobbyModeType;
    public int m_iStep;
    /// <summary>
    /// Chains the missions by id, whatever order the rows have.
    /// </summary>
    public uint m_uNextMainQuestTIDRef;
    public AchieveType m_eAchieveType;
    public AchieveSubType m_eAchieveSubType;
    public AchievePlayType m_ePlayType;
    /// <summary>
    /// The id has no meaning of its own: m_eAchieveType decides what it points at, so change the
    /// two together.
    /// </summary>
    [By(nameof(m_eAchieveType))] public uint m_uReferenceTIDRef;
    public int m_iClearValue;
    public RewardType m_eRewardType1;
    [By(nameof(m_eRewardType1))] public uint m_uRewardTIDRef1;
    public int m_iRewardValue1;
    public RewardType m_eRewardType2;
    [By(nameof(m_eRewardType2))] public uint m_uRewardTIDRef2;
    public int m_iRewardValue2;
}

public sealed class MainQuestTemplate : BaseStandardTemplate<MainQuestInfo>
{
    public override eTemplateType GetTemplateType() => eTemplateType.eMainQuest;
}
