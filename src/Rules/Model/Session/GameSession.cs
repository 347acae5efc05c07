using Rules.Tables;

namespace Rules.Model;

/// <summary>
/// What the player's data has to know of the game that runs around it, and what it tells that game: chat, news, clocks of
/// tickets.
/// </summary>
public partial class GameSession
{
    public ModelNews News { get; } = new();

    /// <summary>Where the player plays, in two capital letters.</summary>
    public string CountryCode = "";

    /// <summary>The row of the raid that is played.</summary>
    public uint SelectedRaidID;

    /// <summary>When the towers begin anew, by the server's clock.</summary>
    public DateTime InfiniteTower_resetDate;
    public double InfiniteTower_resetDate_remain_time;

    /// <summary>Seconds until the minutes played are counted anew.</summary>
    public double AccessTimeExpireDateUtcSec;

    /// <summary>Whether the lobby is shown: whoever runs the scenes knows it.</summary>
    public Func<bool> FindsLobby { private get; init; } = () => false;

    public bool IsInLobby => FindsLobby();

    /// <summary>A login or another hero: nothing is played or new.</summary>
    public virtual void Clear()
    {
        SelectedRaidID = 0;
        ClearNew();
    }

    // ---- Which clocks of tickets run; one stands still while the server is asked

    public bool isRemainStart_Stamina;
    public bool isRemainStart_Raid;
    public bool isRemainStart_WorldBoss;
    public bool isRemainStart_PVPTicket;
    public bool isRemainStart_TeamTicket;
    public bool isRemainStart_SyncDuelTicket;
    public bool isRemainStart_DailyTicket;
    public bool isRemainStart_InfiniteTicket;

    /// <summary>Goods that come back by themselves.</summary>
    public static bool HasClock(MoneyType type) => type is MoneyType.STAMINA or MoneyType.PVP_TICKET or MoneyType.TEAM_TICKET
        or MoneyType.RAID_TICKET or MoneyType.DAILY_TICKET or MoneyType.SYNC_DUEL_TICKET or MoneyType.WORLDBOSS_TICKET
        or MoneyType.INFINITE_TOWER_TICKET;

    public bool IsRemainStart(MoneyType type) => RemainStart(type);

    public void SetRemainStart(MoneyType type, bool runs) => RemainStart(type) = runs;

    ref bool RemainStart(MoneyType type)
    {
        switch (type)
        {
            case MoneyType.STAMINA: return ref isRemainStart_Stamina;
            case MoneyType.RAID_TICKET: return ref isRemainStart_Raid;
            case MoneyType.WORLDBOSS_TICKET: return ref isRemainStart_WorldBoss;
            case MoneyType.PVP_TICKET: return ref isRemainStart_PVPTicket;
            case MoneyType.TEAM_TICKET: return ref isRemainStart_TeamTicket;
            case MoneyType.SYNC_DUEL_TICKET: return ref isRemainStart_SyncDuelTicket;
            case MoneyType.DAILY_TICKET: return ref isRemainStart_DailyTicket;
            case MoneyType.INFINITE_TOWER_TICKET: return ref isRemainStart_InfiniteTicket;
            default: throw new ArgumentOutOfRangeException(nameof(type), type, "These goods have no clock");
        }
    }
}
