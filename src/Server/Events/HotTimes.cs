using OvrinCommon;
using Server.Deeds;

namespace Server.Events;

/// <summary>The hours of each week in which a kind of play gives more. Content lists them.</summary>
static class HotTimes
{
    const string File = "HotTimes";

    /// <summary>
    /// Clients start and end them by themselves, so they are told of all that begin within so many days.
    /// </summary>
    const int DaysAhead = 7;

    /// <param name="Rate">In percent of what there is at other times; of
    /// strengthening, what is taken off the price.</param>
    /// <param name="From">An hour of the server's day.</param>
    /// <param name="To">Beyond 24 it goes on into the next day.</param>
    public sealed record Hours(
        string Play, string Bonus, float Rate, DayOfWeek[] Days, double From = 0, double To = 24);

    static readonly Lazy<List<Hours>> schedule = new(static () => JsonContent.Read<List<Hours>>(File));

    [ContentRule]
    static void HaveAKindAndABonus(ContentReport report)
    {
        foreach (var hours in schedule.Value)
            if (!Enum.TryParse<HOT_TIME_EVENT_CONTENT>(KindOf(hours), out _)
                || !Enum.TryParse<HOT_TIME_EVENT_BUFF>(hours.Bonus, out _)
                || hours.Rate <= 0 || hours.From >= hours.To)
                report.Add(new Place(File + ".json", 1), $"there is no such hot time: {hours}");
    }

    /// <summary>Whether content has a hot time of that play and bonus, as in "Stage Gold".</summary>
    public static bool AreListed(string playAndBonus) =>
        schedule.Value.Exists(hours => $"{hours.Play} {hours.Bonus}" == playAndBonus);

    static string KindOf(Hours hours) => "HotTimeEvent" + hours.Play;

    /// <summary>The rate of the hot time that runs now with that bonus; null if none does.</summary>
    public static float? Rate(HOT_TIME_EVENT_CONTENT play, HOT_TIME_EVENT_BUFF bonus) =>
        At(Calendar.Now).GetValueOrDefault((int)play)?.Events
            .FirstOrDefault(hotTime => hotTime.BuffType == bonus && hotTime.StartRemainSec <= 0)?.Rate;

    /// <summary>What a gain is now, with its bonus.</summary>
    public static int Boost(HOT_TIME_EVENT_CONTENT play, HOT_TIME_EVENT_BUFF bonus, int amount) =>
        (int)Math.Min(int.MaxValue, amount * (double)(Rate(play, bonus) ?? 100) / 100);

    /// <summary>Those that run and those that come, the earliest first, by their kind of play.</summary>
    /// <param name="week">In place of the game's own.</param>
    public static Dictionary<int, HotTimeEvents> At(DateTime now, List<Hours>? week = null)
    {
        var events =
            from offset in Enumerable.Range(-1, DaysAhead + 1)
            let day = now.Date.AddDays(offset)
            from hours in week ?? schedule.Value
            where hours.Days.Contains(day.DayOfWeek) && day.AddHours(hours.To) > now
            orderby day.AddHours(hours.From)
            select new HotTimeEvent
            {
                EventType = Enum.Parse<HOT_TIME_EVENT_CONTENT>(KindOf(hours)),
                BuffType = Enum.Parse<HOT_TIME_EVENT_BUFF>(hours.Bonus),
                Rate = hours.Rate,
                StartRemainSec = (day.AddHours(hours.From) - now).TotalSeconds,
                EventRemainSec = (day.AddHours(hours.To) - now).TotalSeconds,
            };
        return events.GroupBy(hotTime => (int)hotTime.EventType)
            .ToDictionary(play => play.Key, play => new HotTimeEvents { Events = { play } });
    }
}
