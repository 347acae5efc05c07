using Rules.Tables;

namespace Rules.Model;

/// <summary>
/// Money, stamina and tickets, and the clocks that refill them. The client only counts down: at the end it asks, and the
/// server adds what is due.
/// </summary>
partial class HeroData
{
    /// <summary>So many tickets come back by themselves, and no more.</summary>
    public const int RaidTickets = 10, WorldBossTickets = 3, TowerTickets = 5, DailyTickets = 3;

    public int stamina;
    public double stamina_remaining_time_sec;

    /// <summary>Tickets for duels.</summary>
    public int pvpTicket;
    public int teamTicket;

    /// <summary>Tickets for live duels.</summary>
    public int SyncDuelTicket;
    public int raidTicket;
    public double raid_remaining_time_sec;
    public int worldBossTicket;
    public double worldBoss_remaining_time_sec;
    public int infiniteTowerTicket;
    public double infiniteTower_remaining_time_sec;

    /// <summary>Entries to the dungeons of the day, and whether one can be bought.</summary>
    public int dailyTicket;
    public int dailyBuyCount;
    public double dailyRemainTimeSec;

    double? DisableActiveHeroSec;

    public double pvpTicketRemainingTimeSec
    {
        get => PvPInfo.RemainingBattleTicketTimeSec;
        set => PvPInfo.RemainingBattleTicketTimeSec = value;
    }

    // ---- Money

    /// <summary>A new amount, or more of it. What is no money of a hero changes nothing.</summary>
    public void UpdateGoods(MoneyType moneyType, int value, bool bAdd)
    {
        switch (moneyType)
        {
            case MoneyType.HONOR_POINT: Set(ref honorPoint); break;
            case MoneyType.GUILD_COIN: Set(ref guild_coin); break;
            case MoneyType.GOLD: Set(ref gold); break;
            case MoneyType.SKILL_POINT: Set(ref have_skill_point); break;
            case MoneyType.CASH or MoneyType.CASH_BONUS: Set(ref Account.cash_point); break;
            case MoneyType.STAMINA: Set(ref stamina); break;
            case MoneyType.PVP_TICKET: Set(ref pvpTicket); break;
            case MoneyType.MILEAGE: Set(ref Account.mileage_point); break;
            case MoneyType.TEAM_TICKET: Set(ref teamTicket); break;
            case MoneyType.RAID_TICKET: Set(ref raidTicket); break;
            case MoneyType.DAILY_TICKET: Set(ref dailyTicket); break;
            case MoneyType.FRIEND_POINT: Set(ref FriendPoint); break;
            case MoneyType.SYNC_DUEL_TICKET: Set(ref SyncDuelTicket); break;
            case MoneyType.WORLDBOSS_TICKET: Set(ref worldBossTicket); break;
            case MoneyType.INFINITE_TOWER_TICKET: Set(ref infiniteTowerTicket); break;
        }

        void Set(ref int goods) => goods = bAdd ? goods + value : value;
    }

    /// <summary>The clock of goods that are refilled.</summary>
    ref double RemainTime(MoneyType type)
    {
        switch (type)
        {
            case MoneyType.STAMINA: return ref stamina_remaining_time_sec;
            case MoneyType.PVP_TICKET: return ref PvPInfo.RemainingBattleTicketTimeSec;
            case MoneyType.TEAM_TICKET: return ref ArenaInfo.RemainingBattleTicketTimeSec;
            case MoneyType.SYNC_DUEL_TICKET: return ref SyncDuelInfo.RemainingBattleTicketTimeSec;
            case MoneyType.RAID_TICKET: return ref raid_remaining_time_sec;
            case MoneyType.DAILY_TICKET: return ref dailyRemainTimeSec;
            case MoneyType.WORLDBOSS_TICKET: return ref worldBoss_remaining_time_sec;
            case MoneyType.INFINITE_TOWER_TICKET: return ref infiniteTower_remaining_time_sec;
            default: throw new ArgumentOutOfRangeException(nameof(type), type, "These goods have no clock");
        }
    }

    /// <summary>The server's answer when goods were due. Their clock runs again.</summary>
    public void Refill(MoneyType type, int count, double remainSec, int buyCount)
    {
        UpdateGoods(type, count, false);
        if (!GameSession.HasClock(type))
            return;
        RemainTime(type) = remainSec;
        if (type == MoneyType.DAILY_TICKET)
            dailyBuyCount = buyCount;
        Session.SetRemainStart(type, true);
    }

    /// <summary>No answer has come: the clocks that wait for one ask again in a while.</summary>
    public void RetryRefills()
    {
        const double pause = 30;
        foreach (var type in Enum.GetValues<MoneyType>())
            if (GameSession.HasClock(type) && !Session.IsRemainStart(type) && RemainTime(type) <= 0)
            {
                RemainTime(type) = pause;
                Session.SetRemainStart(type, true);
            }
    }

    // ---- No more refills

    public bool IsMaxStamina => stamina >= VezTemplateManager.PCLevel.GetMaxStamina(level, Account.MasterLevel);

    public bool IsMaxRaidTicket => raidTicket >= RaidTickets;

    public bool IsMaxWorldBossTicket => worldBossTicket >= WorldBossTickets;

    public bool IsMaxInfiniteTicket => infiniteTowerTicket >= TowerTickets;

    static bool IsMax(int tickets, BattleType type) => tickets >= VezTemplateManager.Battle.GetMaxTicket(type);

    // ---- In each frame, for whichever hero is the active one

    HeroData Active => Account.Net.ActiveHero;

    public void UpdateStamina() => Active.Count(MoneyType.STAMINA, Active.IsMaxStamina);

    public void UpdateRaidTicket() => Active.Count(MoneyType.RAID_TICKET, Active.IsMaxRaidTicket);

    public void UpdateWorldBossTicket() =>
        Active.Count(MoneyType.WORLDBOSS_TICKET, Active.IsMaxWorldBossTicket);

    public void UpdateInfiniteTicket() =>
        Active.Count(MoneyType.INFINITE_TOWER_TICKET, Active.IsMaxInfiniteTicket);

    public void UpdateArenaTicket() =>
        Active.Count(MoneyType.TEAM_TICKET, IsMax(Active.teamTicket, BattleType.TEAM));

    public void UpdatePvPTicket() =>
        Active.Count(MoneyType.PVP_TICKET, IsMax(Active.pvpTicket, BattleType.DUEL));

    public void UpdateSyncDuelTicket() =>
        Active.Count(MoneyType.SYNC_DUEL_TICKET, IsMax(Active.SyncDuelTicket, BattleType.SYNC_DUEL));

    /// <summary>The entries of the day are drawn anew when it ends, however many are left and wherever the player is.</summary>
    public void UpdateDailyInvasionTicket()
    {
        if (!Session.isRemainStart_DailyTicket)
            return;
        Active.dailyRemainTimeSec -= Time.RealDelta;
        if (Active.dailyRemainTimeSec <= 0)
            Account.Net.AskForGoods(MoneyType.DAILY_TICKET);
    }

    void Count(MoneyType type, bool isFull)
    {
        if (isFull || !Session.IsRemainStart(type))
            return;
        ref var remain = ref RemainTime(type);
        if (remain > 0)
            remain -= Time.RealDelta;
        else if (Session.IsInLobby)
            Account.Net.AskForGoods(type);
    }

    /// <summary>For as long as the player may not talk.</summary>
    public void UpdateChattingProhition()
    {
        if (Session.ChatProhibitionTime <= 0)
            return;
        Session.ChatProhibitionTime -= Time.RealDelta;
        if (Session.ChatProhibitionTime > 0)
            return;
        Session.ChatCheckRepeatTalk.Clear();
        Session.ChatIsProhibitionFirst = true;
    }

    /// <summary>Whole seconds until the towers begin anew.</summary>
    public void UpdateInfiniteTowerResetRemainTime()
    {
        var left = Session.InfiniteTower_resetDate - Account.Net.ServerTime;
        Session.InfiniteTower_resetDate_remain_time = Math.Truncate(left.TotalSeconds);
    }

    // ---- Another hero takes over

    /// <summary>The hero's clocks stand still from now on.</summary>
    public void StoreDisableTimeSec() => DisableActiveHeroSec = Time.RealNow;

    /// <summary>Takes off the time that the hero was away.</summary>
    public void CalculateTimeDifferenceWhileChanged()
    {
        if (DisableActiveHeroSec is not { } since)
            return;
        var away = Time.RealNow - since;
        stamina_remaining_time_sec -= away;
        dailyRemainTimeSec -= away;
        raid_remaining_time_sec -= away;
        worldBoss_remaining_time_sec -= away;
        infiniteTower_remaining_time_sec -= away;
        foreach (var standing in new[] { PvPInfo, ArenaInfo, SyncDuelInfo })
            standing.RemainingBattleTicketTimeSec -= away;
        DisableActiveHeroSec = null;
    }
}
