using OvrinCommon;
using Rules.Failures;
using Rules.Tables;

namespace Rules.Model;

/// <summary>The account with its heroes.</summary>
public sealed class UserData(NetworkData net) : BaseNetData
{
    /// <summary>What holds the account, and the server's clock with it.</summary>
    public NetworkData Net { get; } = net;

    /// <summary>The calendars that reward coming back, by the server's indexes.</summary>
    public readonly OrderedDictionary<long, Attendance> AttendanceDictionary = [];

    /// <summary>Names the login to every server; "" before one.</summary>
    public string session_id = "";
    public long user_idx;

    /// <summary>The hero that is played.</summary>
    public long active_hero_idx;
    public int cash_point;
    public int mileage_point;
    public readonly List<HeroData> heroData_list = [];
    public readonly List<int> ClearTutorialGroupList = [];

    /// <summary>What heroes who can't rise any more rise in, all together. Part of their stats.</summary>
    public int MasterLevel;
    public long MasterExp;

    internal void Take(User cUser)
    {
        session_id = cUser.SessionId;
        user_idx = cUser.UserIdx;
        active_hero_idx = cUser.ActiveHeroIdx;
        cash_point = cUser.CashPoint;
        mileage_point = cUser.Mileage;
        MasterLevel = cUser.MasterLevel;
        MasterExp = cUser.MasterExp;
        ClearTutorialGroupList.AddRange(cUser.ClearTutorialGroupList);
        foreach (var hero in cUser.HeroList)
            AddHero(hero);
        foreach (var waiting in heroData_list.Where(hero => hero.hero_idx != active_hero_idx))
            waiting.StoreDisableTimeSec();
        UpdateUserNotifyData(cUser.Notify);
    }

    public void AddHero(Hero? hero)
    {
        if (hero != null)
            heroData_list.Add(HeroData.Create(hero, this));
    }

    /// <summary>Builds a hero anew. Whoever holds the old one holds it in vain.</summary>
    public void UpdateHeroData(Hero? hero)
    {
        if (hero == null)
            return;
        heroData_list.RemoveAll(old => old.hero_idx == hero.HeroIdx);
        AddHero(hero);
        Net.InvalidateActiveHero();
    }

    /// <summary>Values without their flag are as they were.</summary>
    public void ApplyUserUpdate(UserUpdateInfos? update)
    {
        if (update == null)
            return;
        var prevLevel = MasterLevel;
        if (update.HasCashPoint) cash_point = update.CashPoint;
        if (update.HasMasterLevel) MasterLevel = update.MasterLevel;
        if (update.HasMasterExp) MasterExp = update.MasterExp;
        if (update.HasMileage) mileage_point = update.Mileage;
        if (MasterLevel != prevLevel)
            Net.ActiveHero.RefreshStatusInfo();
    }

    /// <summary>The account record of a reply that is no login.</summary>
    public void UpdateData(User cUser)
    {
        if (cUser.UserIdx == user_idx)
        {
            active_hero_idx = cUser.ActiveHeroIdx;
            cash_point = cUser.CashPoint;
        }
    }

    /// <summary>
    /// Nothing that was chosen or new for the last hero holds for this one. Throws when the account doesn't have it.
    /// </summary>
    public void ChangeActiveHero(long lHeroIdx)
    {
        if (!HasHero(lHeroIdx))
            throw new UserDataException.HeroDataNotFound(lHeroIdx);
        Net.ActiveHero.StoreDisableTimeSec();
        active_hero_idx = lHeroIdx;
        Net.Session.Clear();
    }

    public uint ActiveHeroID => Net.ActiveHero.hero_id;

    public HeroData? GetHero(CharacterConstant eHero) => heroData_list.Find(hero => hero.Type == eHero);

    public HeroData? GetHero(long lHeroIdx) => heroData_list.Find(hero => hero.hero_idx == lHeroIdx);

    public bool HasHero(CharacterConstant eHeroTyp) => GetHero(eHeroTyp) != null;

    public bool HasHero(long lHeroIdx) => GetHero(lHeroIdx) != null;

    public bool CanUseCash(int iNeedCash) => cash_point >= iNeedCash;

    // ---- Attendance

    public void UpdateUserNotifyData(AccountNotifyInfo? notify)
    {
        AttendanceDictionary.Clear();
        if (notify == null)
            return;
        Records.Each(notify.Attendance, record =>
        {
            if (Attendance.IsKnown(record) && !AttendanceDictionary.ContainsKey(record.AttendanceIdx))
                AttendanceDictionary.Add(record.AttendanceIdx, new(record));
        });
        ModelTimer.Manager?.AddAttendanceResetTimer(Net.AttendanceCheckTime);
    }

    public Attendance? GetAttendance_Month() =>
        AttendanceDictionary.Values.FirstOrDefault(a => a.AttendanceType == AttendanceType.MAIN);

    public List<Attendance> GetAttendance_Event() =>
        [.. AttendanceDictionary.Values.Where(a => a.AttendanceType == AttendanceType.EVENT)];
}
