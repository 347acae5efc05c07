namespace Rules.Model;

/// <summary>
/// The clocks of whoever runs the game around the data: each counts down in every frame until it is taken away.
/// </summary>
public interface IModelTimers
{
    int RegistTimerAction(Action action, double interval, bool isRepetitive, bool isScaled);
    bool RemoveTimerAction(int index);
    void ResetAccumulateTime();
    void AddTicketRemainTimer(Action countdown);
    void AddPvPTicketTimer(Action countdown);
    void AddArenaLeagueRemainTimer(Action countdown);
    void AddSyncDuelLeagueRemainTimer(Action countdown);
    void AddWorldBossLeagueRemainTimer(Action countdown);
    void AddAttendanceResetTimer(Action countdown);
}

/// <summary>
/// The game's timers. Where no game runs around the data, as in a server, nothing counts and nothing is called.
/// </summary>
public static class ModelTimer
{
    public const int None = -1;

    public static IModelTimers? Manager { get; set; }

    /// <summary>Calls back once, after real seconds.</summary>
    public static int Start(double seconds, Action action) =>
        Manager?.RegistTimerAction(action, seconds, false, false) ?? None;

    public static void Stop(ref int timer)
    {
        if (timer != None)
            Manager?.RemoveTimerAction(timer);
        timer = None;
    }
}
