using System.Collections.Concurrent;
using System.Text.RegularExpressions;
using Engine.UI;

namespace Playthrough.Tests;

/// <summary>
/// Finds what no playthrough may meet: an error in the log, an asset or a text that is
/// missing, words that weren't filled in or that leave their box. Errors end a test at
/// once; what is wrong with words is told at its end, all of it together.
/// </summary>
sealed partial class Critic : IDisposable
{
    readonly ConcurrentQueue<string> errors = [];
    readonly List<string> expected = [];
    readonly SortedDictionary<string, string> flaws = [];
    bool hasFailed;

    public Critic()
    {
        Log.Shown = Environment.GetEnvironmentVariable("LOG") is { Length: > 0 } ? Severity.Info : Severity.Warning;
        Log.Printed += Hear;
    }

    public void Expect(string words) => expected.Add(words);

    public static bool IsFault(Severity level, string text) =>
        level == Severity.Error || (level == Severity.Warning && Missing().IsMatch(text));

    void Hear(Severity level, string text)
    {
        if (IsFault(level, text))
            errors.Enqueue(text);
    }

    /// <param name="meanwhile">What was going on.</param>
    public void Judge(string meanwhile)
    {
        while (errors.TryDequeue(out var error))
            if (!expected.Exists(error.Contains))
            {
                StandBack();
                Assert.Fail($"while {meanwhile}, the game logged: {error}");
            }
    }

    /// <summary>The test has failed for another reason, and that is the one to be named.</summary>
    public void StandBack() => hasFailed = true;

    public void Look(List<Text> texts)
    {
        foreach (var text in texts)
            if (text.Enabled && text.Value != "" && FlawOf(text) is { } flaw)
                flaws.TryAdd(text.Transform.Path, $"\"{text.Value}\" {flaw}");
    }

    static string? FlawOf(Text text)
    {
        if (text.Words == text.Value && Id().IsMatch(text.Value))
            return "is the number of a text that doesn't exist";
        if (text.ReadsMarks && OpenPlace().IsMatch(text.Value))
            return "was not filled in";
        // What players write is their own business.
        return text.StandsOut
            && text.GameObject.GetAbove<InputField>() == null
            && text.Transform.Parent?.Get<RectMask>() == null
            ? $"leaves its box of {((RectTransform)text.Transform).Size}"
            : null;
    }

    public void Dispose()
    {
        Log.Printed -= Hear;
        if (hasFailed)
            return;
        Judge("the game ended");
        var told = string.Join('\n', flaws.Select(flaw => $"{flaw.Key}: {flaw.Value}"));
        flaws.Clear();
        Assert.True(told == "", told);
    }

    [GeneratedRegex(@"^\d{6,}$")]
    private static partial Regex Id();

    [GeneratedRegex(@"\{\d+(:[^}]*)?\}")]
    private static partial Regex OpenPlace();

    [GeneratedRegex(@"Can't find context \([1-9]\d*\) from String|Shader Not Found|Not Defined CommonEffect")]
    private static partial Regex Missing();
}
