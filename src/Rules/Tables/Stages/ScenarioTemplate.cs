/*
 * Holds the stages of the story as rows, with what opens them, the talks around them, their
 * rewards and their scene. Unlike ReverseStoryInfo, a row has no reward slots of its own beyond
 * experience and gold, and leaves the rest to ScenarioRewardInfo.
 */
namespace Rules.Tables;

/// <summary>A stage of the story.</summary>
public sealed class ScenarioInfo : BaseStandardContext
{
    public string m_szName = "";
    /// <summary>
    /// Id of another stage in this same table.
    /// </summary>
    [To(eTemplateType.eScenario)] public uint m_uOpenStageID;
    public uint m_uOpenZarnTIDRef;
    public ModeType m_eModeType;
    public ChapterSequence m_eChapter;
    public uint m_uStageNumStringTIDRef;
    public string m_szStartEventScene = "";
    [Talk] public uint m_uStartScriptTIDRef;
    [Talk] public uint m_uEndScriptTIDRef;
    public int m_iTimeLimit;
    public uint m_uStageNameStringTIDRef;
    public uint m_uStoryDescStringTIDRef;
    public int m_iOfferPower;
    public uint m_uMonsterStatusTIDRef;
    public int m_iExp;
    public int m_iGold;
    /// <summary>
    /// Marked as the id of one row of ScenarioReward, not a group, although the name says TGID;
    /// ScenarioRewardInfo has no group field.
    /// </summary>
    [To(eTemplateType.eScenarioReward)] public uint m_uScenarioRewardTGIDRef;
    public uint m_uClearPopUpStringTIDRef;
    public string m_szClearPopUpIcon = "";
    public string m_szStageIcon = "";
    [In("Scene/")] public string m_szIngameScene = "";
    public string m_szIngamePrefab = "";
    public string m_szAudioPrefab = "";
    [Heard] public string m_szBGM = "";
    /// <summary>
    /// Leads to the table of type ePC, not to one of monsters.
    /// </summary>
    [To(eTemplateType.ePC)] public uint m_uSpiritMobIDRef;
}

public sealed class ScenarioTemplate : BaseStandardTemplate<ScenarioInfo>
{
    public override eTemplateType GetTemplateType() => eTemplateType.eScenario;
}
