/*
 * Defines the world boss table: when a boss opens, what it requires, its scenes and its phases.
 * Rewards aren't kept here but reached through a group id into WorldBossRewardTemplate. Ids find
 * their tables by field name, so renaming a field can change what it refers to.
 */
namespace Rules.Tables;

/// <summary>The world boss at one difficulty.</summary>
public sealed class WorldBossInfo : BaseStandardContext
{
    public string m_szName = "";
    public uint m_uOpenScenarioTIDRef;
    /// <summary>
    /// Names another row of this same table: "m_uOpenWorldBoss" ends with the table name
    /// "WorldBoss". 0 names none.
    /// </summary>
    public uint m_uOpenWorldBossTIDRef;
    public int m_iBattlePowerLimit;
    public uint m_uTitleStringTIDRef;
    public string m_szBossImage = "";
    public uint m_uDescStringTIDRef;
    public ContentType m_eContents;
    public WorldBossType m_eWorldBossType;
    public WorldBossLevel m_eWorldBossLevel;
    /// <summary>Hours of the server's clock. An end before the beginning is on the next day.</summary>
    public int m_iOpenTime;
    public int m_iEndTime;
    public int m_iTimeLimit;
    public uint m_uMonsterResourceTIDRef;
    public string m_szBOSSpawnCoordinates = "";
    public string m_szBOSSpawnLookDir = "";
    public uint m_uNameStringTIDRef;
    public uint m_uMonsterStatusTIDRef;
    public float m_fPhase2HpValue;
    public float m_fPhase3HpValue;
    public int m_iWaitSec;
    public int m_iLoading;
    public int m_iViewWait;
    /// <summary>
    /// The ending TGIDRef makes this a group: it stands for the WorldBossReward rows that share
    /// this number as m_uGroupID, not for the row with that m_uID.
    /// </summary>
    public uint m_uWorldBossRewardTGIDRef;
    public int m_iSpecialRewardRate;
    public string m_szLobbySector = "";
    public string m_szSceneName = "";
    /// <summary>
    /// Holds the name below "Scene/" because of [In]; asset fields without that attribute carry
    /// their whole path.
    /// </summary>
    [In("Scene/")] public string m_szIngameScene = "";
    public string m_szStartEventScene = "";
    public string m_szPhase2EventScene = "";
    public float m_fPhase2EventSceneTime;
    public string m_szPhase3EventScene = "";
    public float m_fPhase3EventSceneTime;
    /// <summary>
    /// The column is named after the field, letter for letter, so this spelling has to agree with
    /// the header of the source.
    /// </summary>
    public string m_szFailtEventScene = "";
    public string m_szAudioPrefab = "";
    [Heard] public string m_szBGM = "";
}

/// <summary>
/// Load does nothing while rows are present; Clear has to come first if the file is to be read
/// again.
/// </summary>
public sealed class WorldBossTemplate : BaseStandardTemplate<WorldBossInfo>
{
    public override eTemplateType GetTemplateType() => eTemplateType.eWorldBoss;
}
