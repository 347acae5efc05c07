using System.Text.RegularExpressions;
using Server.Events;
using Server.Play;

namespace Server.Social;

/// <summary>
/// What made-up players have to say. They know the hour, and rather say something else than the same again.
/// </summary>
sealed class SmallTalkLines
{
    const string File = "SmallTalk", Question = "?";

    /// <param name="Heard">Words that it answers, with blanks between them; "?" for any question.</param>
    /// <param name="Days">Of the server's week; without them it goes for all.</param>
    /// <param name="From">An hour of the server's day.</param>
    /// <param name="HotTime">Only while that one runs: its play and its bonus, as HotTimes.json has them.</param>
    /// <param name="WithErenos">Only while the world boss is there.</param>
    public sealed record Line(string English, string Korean, string Heard = "", DayOfWeek[]? Days = null,
        double From = 0, double To = 24, string HotTime = "", bool WithErenos = false)
    {
        public bool Fits(DateTime now) => Days?.Contains(now.DayOfWeek) != false
            && From <= now.TimeOfDay.TotalHours
            && now.TimeOfDay.TotalHours < To
            && (HotTime == "" || Runs(HotTime, now))
            && (!WithErenos || Tables.WorldBoss.Collection.Values.Any(BossRules.IsThere));

        /// <summary>
        /// Whether this answers what was heard. Korean words take endings, others stand by themselves.
        /// </summary>
        public bool Answers(string heard, string[] words) =>
            Heard.Split(' ', StringSplitOptions.RemoveEmptyEntries).Any(word => IsKorean(word)
                ? heard.Contains(word, StringComparison.Ordinal)
                : words.Contains(word, StringComparer.OrdinalIgnoreCase));
    }

    sealed record Listed(Line[] Remarks, Line[] Answers);

    readonly Listed lines;
    readonly List<Line> said = []; // the latest last
    readonly Lock saying = new();

    public SmallTalkLines(string json) => lines = JsonContent.Parse<Listed>(File, json);

    public static SmallTalkLines Load() => new(Content.Load<string>(File) ?? """{ "Remarks": [], "Answers": [] }""");

    [ContentRule]
    static void AreSaidSometime(ContentReport report)
    {
        var all = Load().lines;
        foreach (var line in all.Remarks.Concat(all.Answers))
            if (line.From >= line.To || line.HotTime != "" && !HotTimes.AreListed(line.HotTime))
                report.Add(new Place(File + ".json", 1), $"nobody ever says \"{line.English}\"");
    }

    public static bool IsKorean(string text) =>
        text.Any(static letter => letter is >= '가' and <= '힣' or >= 'ㄱ' and <= 'ㅣ');

    static bool Runs(string hotTime, DateTime now) => HotTimes.At(now).Values.SelectMany(static play => play.Events)
        .Any(e => e.StartRemainSec <= 0 && $"{e.EventType} {e.BuffType}" == "HotTimeEvent" + hotTime);

    public Line Remark(DateTime now) => Choose(lines.Remarks.Where(line => line.Fits(now)));

    /// <summary>
    /// The first of these that there is: a line about it, one for any question, and one that always goes.
    /// </summary>
    public Line Answer(string heard, DateTime now)
    {
        var words = Regex.Split(heard, @"\W+");
        var fitting = lines.Answers.Concat(lines.Remarks).Where(line => line.Fits(now)).ToList();
        var about = fitting.FindAll(line => line.Answers(heard, words));
        if (about.Count > 0)
            return Choose(about);
        return heard.Contains(Question, StringComparison.Ordinal)
            ? Choose(fitting.Where(static line => line.Heard == Question))
            : Choose(lines.Answers.Where(static line => line.Heard == ""));
    }

    /// <summary>One of those third of the lines that were not said for longest.</summary>
    Line Choose(IEnumerable<Line> fitting)
    {
        lock (saying)
        {
            var oldest = fitting.OrderBy(said.IndexOf).ToList();
            var line = oldest[Random.Shared.Next(Math.Max(1, oldest.Count / 3))];
            said.Remove(line);
            said.Add(line);
            return line;
        }
    }
}
