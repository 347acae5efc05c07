namespace Game.App;

partial class VezTimeManager
{
    readonly CountdownSlot UpdateFreeGachaTime = new(oneOfEachName: false),
        ArenaLeagueRemainTimer = new(),
        ArenaLeagueResignTimer = new(),
        SyncDuelLeagueRemainTimer = new(),
        SyncDuelLeagueResignTimer = new(),
        WorldBossLeagueRemainTimer = new(),
        PvPLeagueResignTimer = new(),
        PvPLeagueRemainTimer = new(),
        PvPTicketTimer = new(),
        TicketRemainTimer = new(),
        UpdateAttendanceResetTime = new(oneOfEachName: false),
        ChattingProhibitionTime = new(),
        CalculateServerTimer = new(),
        InfiniteTowerResetRemainTime = new();

    // In the order in which they are called.
    readonly CountdownSlot[] m_countdowns;

    public VezTimeManager() => m_countdowns =
    [
        UpdateFreeGachaTime, ArenaLeagueRemainTimer, ArenaLeagueResignTimer, SyncDuelLeagueRemainTimer,
        SyncDuelLeagueResignTimer, WorldBossLeagueRemainTimer, PvPLeagueResignTimer, PvPLeagueRemainTimer, PvPTicketTimer,
        TicketRemainTimer, UpdateAttendanceResetTime, ChattingProhibitionTime, CalculateServerTimer, InfiniteTowerResetRemainTime,
    ];

    /// <summary>Takes up a countdown to the next free draw.</summary>
    public void AddUpdateTimer(Action countdown) => UpdateFreeGachaTime.Add(countdown);
    public void DeleteUpdateTimer(Action countdown) => UpdateFreeGachaTime.Delete(countdown);

    public void AddArenaLeagueRemainTimer(Action countdown) => ArenaLeagueRemainTimer.Add(countdown);
    public void DeleteArenaLeagueRemainTimer(Action countdown) => ArenaLeagueRemainTimer.Delete(countdown);

    public void AddArenaLeagueResignTimer(Action countdown) => ArenaLeagueResignTimer.Add(countdown);
    public void DeleteArenaLeagueResignTimer(Action countdown) => ArenaLeagueResignTimer.Delete(countdown);

    public void AddSyncDuelLeagueRemainTimer(Action countdown) => SyncDuelLeagueRemainTimer.Add(countdown);
    public void DeleteSyncDuelLeagueRemainTimer(Action countdown) => SyncDuelLeagueRemainTimer.Delete(countdown);

    public void AddSyncDuelLeagueResignTimer(Action countdown) => SyncDuelLeagueResignTimer.Add(countdown);
    public void DeleteSyncDuelLeagueResignTimer(Action countdown) => SyncDuelLeagueResignTimer.Delete(countdown);

    public void AddWorldBossLeagueRemainTimer(Action countdown) => WorldBossLeagueRemainTimer.Add(countdown);
    public void DeleteWorldBossLeagueRemainTimer(Action countdown) => WorldBossLeagueRemainTimer.Delete(countdown);

    public void AddPvPLeagueReSignTimer(Action countdown) => PvPLeagueResignTimer.Add(countdown);
    public void DeletePvPLeagueResignTimer(Action countdown) => PvPLeagueResignTimer.Delete(countdown);

    public void AddPvPLeagueRemainTimer(Action countdown) => PvPLeagueRemainTimer.Add(countdown);
    public void DeletePvPLeagueRemainTimer(Action countdown) => PvPLeagueRemainTimer.Delete(countdown);

    public void AddPvPTicketTimer(Action countdown) => PvPTicketTimer.Add(countdown);
    public void DeletePvPTicketTimer(Action countdown) => PvPTicketTimer.Delete(countdown);

    /// <summary>Takes up a countdown of stamina, or of the tickets of any content.</summary>
    public void AddTicketRemainTimer(Action countdown) => TicketRemainTimer.Add(countdown);
    public void DeleteTicketRemainTimer(Action countdown) => TicketRemainTimer.Delete(countdown);

    public void AddAttendanceResetTimer(Action countdown) => UpdateAttendanceResetTime.Add(countdown);
    public void DeleteAttendanceResetTimer(Action countdown) => UpdateAttendanceResetTime.Delete(countdown);

    public void AddChattingProhibitionTimer(Action countdown) => ChattingProhibitionTime.Add(countdown);
    public void DeleteChattingProhibitionTimer(Action countdown) => ChattingProhibitionTime.Delete(countdown);

    /// <summary>Takes up what follows the servers' clock.</summary>
    public void AddCalculateServerTimer(Action countdown) => CalculateServerTimer.Add(countdown);
    public void DeleteCalculateServerTimer(Action countdown) => CalculateServerTimer.Delete(countdown);

    public void AddCalculateInfiniteResetRemainTime(Action countdown) => InfiniteTowerResetRemainTime.Add(countdown);
    public void DeleteCalculateInfiniteResetRemainTime(Action countdown) =>
        InfiniteTowerResetRemainTime.Delete(countdown);
}
