using Rules.Tables;

namespace Tools.Economy;

/// <summary>The shape that sixty days should have, and where they haven't.</summary>
static class Pace
{
    const int ShortDay = 45, LongDay = 150;

    /// <summary>Luck may bring two new things together; once in so many days the wait for the next is then longer.</summary>
    const int DaysOfWait = 20;

    /// <summary>
    /// On one of so many days something is new. Of the modes there is one a day in the first ten, but for the day on
    /// which all begins.
    /// </summary>
    const int ShortWait = 3, LongWait = 2, DaysOfModes = 10;

    /// <summary>Days may be a third earlier or later, and at the beginning one.</summary>
    const double Leeway = 1 / 3.0;

    /// <summary>The days of the two players on which it should be so for the first time.</summary>
    static readonly (string What, double Short, double Long, Func<Day, bool> IsSo)[] aims =
    [
        ("the story is over", 3, 1.5, day => day.Story == 15),
        ("level 60", 40, 22.5, day => day.Level == 60),
        ("all gear legendary", 25, 14, day => Has(day, 5) >= 8),
        ("all gear ancient", 55, 35, day => Has(day, 6) >= 8),
        ("the last raid won", 35, 20, day => day.Raids == 12),
        ("all stages of Zarn but hell", 50, 28, day => day.Zarn == 90),
        ("the last stage of hell", 75, 55, day => day.Hell == 90),
    ];

    /// <returns>What is broken, in words.</returns>
    public static List<string> Judge(Diary diary, int minutes)
    {
        List<string> broken = [];
        Console.WriteLine();
        foreach (var (what, ofShort, ofLong, isSo) in aims)
        {
            var length = Math.Clamp((double)(minutes - ShortDay) / (LongDay - ShortDay), 0, 1);
            var aim = double.Lerp(ofShort, ofLong, length);
            var day = diary.Days.FindIndex(day => isSo(day)) + 1;
            var least = Math.Floor(aim * (1 - Leeway));
            var most = Math.Max(Math.Ceiling(aim * (1 + Leeway)), aim + 1);
            Console.WriteLine($"{what,-28} day {(day == 0 ? "-" : day),3}   ({least:0} to {most:0})");
            if (day == 0 ? diary.Days.Count >= most : day < least || day > most)
                broken.Add($"pace: {what} {(day == 0 ? "not yet" : $"on day {day}")}, and should be between {least:0} and {most:0}");
        }
        var resting = diary.Days.Count(day => day.Gold > 4 * diary.Daily((uint)MoneyType.GOLD, isIncome: true));
        if (diary.Days.Count > 5 && resting > diary.Days.Count / 5)
            broken.Add($"money is short enough: on {resting} days there was more gold at rest than four days bring");
        var reached = new HashSet<string>();
        var last = 0;
        var waits = new List<string>();
        foreach (var (number, day) in diary.Days.Index())
        {
            if (day.Reached.Except(reached).Any())
                last = number;
            reached.UnionWith(day.Reached);
            if (number - last == (minutes <= ShortDay ? ShortWait : LongWait))
                waits.Add($"a next goal: nothing was there for the first time from day {last + 2} to {number + 1}");
        }
        if (waits.Count > diary.Days.Count / DaysOfWait)
            broken.AddRange(waits);
        Console.WriteLine($"new to him: {string.Join("; ", diary.Modes.Select(day => $"day {day.Key} {string.Join(", ", day)}"))}");
        // Luck may bring two of them forward.
        if (minutes <= ShortDay
            && diary.Modes.Where(day => day.Key is > 1 and <= DaysOfModes && day.Count() > 1).ToList() is { } full
            && full.Sum(day => day.Count() - 1) > 2)
        {
            var days = full.Select(day => $"on day {day.Key} {string.Join(" and ", day)}");
            broken.Add($"one mode a day: there were {string.Join("; ", days)}");
        }
        if (diary.Days.Count >= 30 && diary.Unused().ToList() is { Count: > 0 } unused)
            broken.Add($"what is given has a use: {string.Join(", ", unused)} came and never went");
        return broken;
    }

    static int Has(Day day, int grade) => day.Reached.Count(name => name.EndsWith($" {grade}", StringComparison.Ordinal)
        && name.Split(' ')[0] is "weapon" or "helmet" or "armor" or "gloves" or "shoes" or "pendant" or "ring" or "deco");
}
