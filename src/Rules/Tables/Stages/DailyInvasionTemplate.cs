/*
 * Holds the levels of daily rifts: what opens them, their day, mode and time limit, the monsters'
 * status, the reward, and the scene and sound they load. DailyInvasionTemplate binds the rows to
 * eDailyInvasion.
 */
namespace Rules.Tables;

/// <summary>A level of a day's rift.</summary>
public sealed class DailyInvasionInfo : BaseStandardContext
{
    public string m_szName = "";
    public uint m_uOpenZarnTIDRef;
    /// <summary>
    /// Points back into this table, so one level can depend on another.
    /// </summary>
    [To(eTemplateType.eDailyInvasion)] public uint m_uOpenDailyDungeonTIDRef;
    /// <summary>
    /// A day of its own for sorting, apart from m_eDayType below.
    /// </summary>
    public DayType m_eSortingType;
    public DayType m_eDayType;
    public int m_iLevel;
    public ModeType m_eModeType;
    public int m_iLimitTime;
    public uint m_uMonsterStatusTIDRef;
    public uint m_uNameStringTIDRef;
    public uint m_uIngameTitleStringTIDRef;
    public int m_iOfferPower;
    public string m_szIllust = "";
    public uint m_uDescStringTIDRef;
    public RewardType m_eRewardType;
    [By(nameof(m_eRewardType))] public uint m_uRewardTIDRef;
    public int m_iRewardValue;
    [In("Scene/")] public string m_szIngameScene = "";
    public string m_szIngamePrefab = "";
    public string m_szAudioPrefab = "";
    [Heard] public string m_szBGM = "";
}

public sealed class DailyInvasionTemplate : BaseStandardTemplate<DailyInvasionInfo>
{
    public override eTemplateType GetTemplateType() => eTemplateType.eDailyInvasion;
}
