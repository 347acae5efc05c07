using Rules.Tables;
using BattleInfo = OvrinCommon.BattleInfo;

namespace Rules.Model;

/// <summary>Fights against other players and the world boss.</summary>
partial class HeroData
{
    /// <summary>How the hero stands in team matches.</summary>
    public PvPData ArenaInfo = new();

    /// <summary>How the hero stands in live duels.</summary>
    public PvPData SyncDuelInfo = new();

    /// <summary>How the hero stands in duels.</summary>
    public PvPData PvPInfo = new();

    /// <summary>The one of <see cref="ArenaInfo"/> and <see cref="SyncDuelInfo"/> that was entered last.</summary>
    public PvPData SyncPvpInfo = new();

    public readonly List<BattleRankerData> ArenaRankerList = [];
    public readonly List<BattleRankerData> PvPRankerList = [];
    public readonly List<BattleRankerData> WorldBossRankerList = [];

    /// <summary>The live duel or team match that runs.</summary>
    public ArenaPvPGameData ArenaTcpGameData => field ??= new(this);
    public readonly WorldBossData worldBossData;

    /// <summary>The kind of fight that is being entered.</summary>
    public BattleType currentBattleType;

    /// <summary>The server's index of the duel that runs.</summary>
    public long lDuelPvPIdx;
    public bool IsPvPCountDown;
    public bool IsPvPResign;

    public int WorldBossParticipateCount;

    /// <summary>Others may invite the hero to a party.</summary>
    public bool IsWorldBossInvite = true;

    /// <summary>As the replies of parties tell it; "" until then.</summary>
    public string CountryCode = "";

    /// <summary>Whether that is the hero itself, or its partner.</summary>
    public bool IsOwnBody(long serial) => serial == hero_idx || serial == CreatureIdx;

    public PvPData StandingIn(BattleType type) => type switch
    {
        BattleType.TEAM => ArenaInfo,
        BattleType.SYNC_DUEL => SyncDuelInfo,
        _ => PvPInfo,
    };

    public List<BattleRankerData> RankersOf(BattleType type) => type switch
    {
        BattleType.DUEL => PvPRankerList,
        BattleType.WORLDBOSS => WorldBossRankerList,
        _ => ArenaRankerList,
    };

    public int TicketsFor(BattleType type) => type switch
    {
        BattleType.TEAM => teamTicket,
        BattleType.SYNC_DUEL => SyncDuelTicket,
        _ => pvpTicket,
    };

    /// <summary>NONE for a kind of fight that has no league.</summary>
    public static MoneyType TicketOf(BattleType type) => type switch
    {
        BattleType.DUEL => MoneyType.PVP_TICKET,
        BattleType.TEAM => MoneyType.TEAM_TICKET,
        BattleType.SYNC_DUEL => MoneyType.SYNC_DUEL_TICKET,
        _ => MoneyType.NONE,
    };

    /// <summary>The server has counted them; the clock of the next one runs from now.</summary>
    public void SetTickets(BattleType type, int count, double secondsToNext)
    {
        if (TicketOf(type) is not MoneyType.NONE and var ticket)
        {
            UpdateGoods(ticket, count, false);
            StandingIn(type).RemainingBattleTicketTimeSec = secondsToNext;
            Session.SetRemainStart(ticket, true);
        }
    }

    public void UpdateArenaInfo(BattleInfo info) => ArenaInfo.Update(info);

    public void UpdateSyncDuelInfo(BattleInfo info) => SyncDuelInfo.Update(info);

    public void UpdatePvPInfo(BattleInfo info) => PvPInfo.Update(info);

    /// <summary>What a match has changed goes back to where it belongs.</summary>
    public void UpdateSyncPvPInfo()
    {
        if (SyncPvpInfo.battleType == BattleType.TEAM)
            ArenaInfo = SyncPvpInfo;
        else if (SyncPvpInfo.battleType == BattleType.SYNC_DUEL)
            SyncDuelInfo = SyncPvpInfo;
    }

    public bool CheckArenaDailyRewardAcceptable() => ArenaInfo.CheckDailyReward(BattleType.TEAM);

    public bool CheckSyncDuelDailyRewardAcceptable() => SyncDuelInfo.CheckDailyReward(BattleType.SYNC_DUEL);

    public bool CheckPvpDailyRewardAcceptable() => PvPInfo.CheckDailyReward(BattleType.DUEL);
}
