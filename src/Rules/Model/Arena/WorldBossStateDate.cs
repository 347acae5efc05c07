using Rules.Tables;

namespace Rules.Model;

/// <summary>Hours in which a world boss is there, or in which players wait for the next one.</summary>
public sealed record WorldBossStateDate(DateTime cStartTime, DateTime cEndTime, WorldBossType eWorldBossType, bool IsWait)
{
    /// <summary>From one full hour to another. Where the end is earlier, it is on the next day.</summary>
    public static WorldBossStateDate Of(DateTime day, int startHour, int endHour, WorldBossType type, bool isWait) =>
        new(day.Date.AddHours(startHour), day.Date.AddHours(endHour < startHour ? endHour + 24 : endHour), type, isWait);

    public bool Holds(DateTime time) => cStartTime <= time && time < cEndTime;
}
