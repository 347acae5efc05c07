namespace Game.App;

partial class VezTimeManager
{
    readonly CountdownSlot freeGacha = new(oneOfEachName: false), arenaLeagueRemain = new(), arenaLeagueResign = new(),
        syncDuelLeagueRemain = new(), syncDuelLeagueResign = new(), worldBossLeagueRemain = new(), pvpLeagueResign = new(),
        pvpLeagueRemain = new(), pvpTicket = new(), ticketRemain = new(), attendanceReset = new(oneOfEachName: false),
        chattingProhibition = new(), serverTime = new(), infiniteTowerReset = new();

    // In the order in which they are called.
    readonly CountdownSlot[] m_countdowns;

    public VezTimeManager() => m_countdowns =
    [
        freeGacha, arenaLeagueRemain, arenaLeagueResign, syncDuelLeagueRemain, syncDuelLeagueResign, worldBossLeagueRemain,
        pvpLeagueResign, pvpLeagueRemain, pvpTicket, ticketRemain, attendanceReset, chattingProhibition, serverTime, infiniteTowerReset,
    ];

    /// <summary>Until the next free draw.</summary>
    public void AddUpdateTimer(Action countdown) => freeGacha.Add(countdown);
    public void DeleteUpdateTimer(Action countdown) => freeGacha.Delete(countdown);

    public void AddArenaLeagueRemainTimer(Action countdown) => arenaLeagueRemain.Add(countdown);
    public void DeleteArenaLeagueRemainTimer(Action countdown) => arenaLeagueRemain.Delete(countdown);

    public void AddArenaLeagueResignTimer(Action countdown) => arenaLeagueResign.Add(countdown);
    public void DeleteArenaLeagueResignTimer(Action countdown) => arenaLeagueResign.Delete(countdown);

    public void AddSyncDuelLeagueRemainTimer(Action countdown) => syncDuelLeagueRemain.Add(countdown);
    public void DeleteSyncDuelLeagueRemainTimer(Action countdown) => syncDuelLeagueRemain.Delete(countdown);

    public void AddSyncDuelLeagueResignTimer(Action countdown) => syncDuelLeagueResign.Add(countdown);
    public void DeleteSyncDuelLeagueResignTimer(Action countdown) => syncDuelLeagueResign.Delete(countdown);

    public void AddWorldBossLeagueRemainTimer(Action countdown) => worldBossLeagueRemain.Add(countdown);
    public void DeleteWorldBossLeagueRemainTimer(Action countdown) => worldBossLeagueRemain.Delete(countdown);

    public void AddPvPLeagueReSignTimer(Action countdown) => pvpLeagueResign.Add(countdown);
    public void DeletePvPLeagueResignTimer(Action countdown) => pvpLeagueResign.Delete(countdown);

    public void AddPvPLeagueRemainTimer(Action countdown) => pvpLeagueRemain.Add(countdown);
    public void DeletePvPLeagueRemainTimer(Action countdown) => pvpLeagueRemain.Delete(countdown);

    public void AddPvPTicketTimer(Action countdown) => pvpTicket.Add(countdown);
    public void DeletePvPTicketTimer(Action countdown) => pvpTicket.Delete(countdown);

    /// <summary>Stamina and the tickets of all contents.</summary>
    public void AddTicketRemainTimer(Action countdown) => ticketRemain.Add(countdown);
    public void DeleteTicketRemainTimer(Action countdown) => ticketRemain.Delete(countdown);

    public void AddAttendanceResetTimer(Action countdown) => attendanceReset.Add(countdown);
    public void DeleteAttendanceResetTimer(Action countdown) => attendanceReset.Delete(countdown);

    public void AddChattingProhibitionTimer(Action countdown) => chattingProhibition.Add(countdown);
    public void DeleteChattingProhibitionTimer(Action countdown) => chattingProhibition.Delete(countdown);

    /// <summary>The servers' clock.</summary>
    public void AddCalculateServerTimer(Action countdown) => serverTime.Add(countdown);
    public void DeleteCalculateServerTimer(Action countdown) => serverTime.Delete(countdown);

    public void AddCalculateInfiniteResetRemainTime(Action countdown) => infiniteTowerReset.Add(countdown);
    public void DeleteCalculateInfiniteResetRemainTime(Action countdown) => infiniteTowerReset.Delete(countdown);
}
