/*
 * Holds the stages of the reverse story as rows: their place in a chapter, what opens them, their
 * talks, costs, rewards and scene. Stages refer to one another by id within the table, so removing
 * or renumbering a row can break others. Rewards come in two fixed slots, each with its own kind,
 * and a random part that names a group. ReverseStoryTemplate only gives the table its type.
 */
namespace Rules.Tables;

/// <summary>A stage of the reverse story.</summary>
public sealed class ReverseStoryInfo : BaseStandardContext
{
    public string m_szName = "";
    /// <summary>
    /// Id of another stage in this same table, so both rows must be kept in step.
    /// </summary>
    [To(eTemplateType.eReverseStory)] public uint m_uOpenStageID;
    public ReverseStoryStageType m_eStageType;
    public ModeType m_eModeType;
    public ChapterSequence m_eChapter;
    public int m_iChapterSequence;
    public int m_iStageSequence;
    public uint m_uChapterStringTIDRef;
    public uint m_uChapterTitleStringTIDRef;
    public uint m_uStageNumStringTIDRef;
    public string m_szStartEventScene = "";
    [Talk] public uint m_uStartScriptTIDRef;
    [Talk] public uint m_uEndScriptTIDRef;
    public uint m_uHiddenMissionStringTIDRef;
    /// <summary>
    /// A second link into this same table, apart from m_uOpenStageID: it names the stage that the
    /// hidden mission concerns.
    /// </summary>
    [To(eTemplateType.eReverseStory)] public uint m_uHiddenMissionStageID;
    public HiddenMission m_eHiddenMission;
    /// <summary>
    /// Its unit depends on m_eHiddenMission: a count of hits under HIT_COUNT, a time under
    /// TIME_LIMIT.
    /// </summary>
    public int m_iHiddenMissionValue;
    public uint m_uStageNameStringTIDRef;
    public uint m_uStageDescStringTIDRef;
    public int m_iOfferPower;
    public uint m_uMonsterStatusTIDRef;
    public int m_iLimitCount;
    public int m_iConsumeStamina;
    public int m_iExp;
    public int m_iGold;
    public RewardType m_eFixRewardType1;
    /// <summary>
    /// An id of the kind that m_eFixRewardType1 tells; the same number under another kind would
    /// name another thing.
    /// </summary>
    [By(nameof(m_eFixRewardType1))] public uint m_uFixRewardID1;
    public int m_iFixRewardValue1;
    public RewardType m_eFixRewardType2;
    [By(nameof(m_eFixRewardType2))] public uint m_uFixRewardID2;
    public int m_iFixRewardValue2;
    public int m_iRandomRewardChance1;
    public int m_iRandomRewardChance2;
    public int m_iRandomRewardChance3;
    /// <summary>
    /// Names a group of reward rows, though its name ends in TIDRef like the ids of single rows.
    /// </summary>
    [ToGroup(eTemplateType.eRewardInfo)] public uint m_uRandomRewardTIDRef;
    public uint m_uRewardInfoTIDRef;
    public uint m_uReverseStoryMissionGIDRef;
    public uint m_uClearPopUpStringTIDRef;
    public string m_szStageIcon = "";
    [In("Scene/")] public string m_szIngameScene = "";
    public string m_szIngamePrefab = "";
    public string m_szAudioPrefab = "";
    [Heard] public string m_szBGM = "";
}

public sealed class ReverseStoryTemplate : BaseStandardTemplate<ReverseStoryInfo>
{
    public override eTemplateType GetTemplateType() => eTemplateType.eReverseStory;
}
