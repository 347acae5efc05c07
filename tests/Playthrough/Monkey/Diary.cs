using Game.UI.Framework;

namespace Playthrough.Tests;

/// <summary>
/// What a monkey has done and met. Each fault is kept once, with the presses that led to it; $TRAIL prints them all.
/// </summary>
sealed class Diary : IDisposable
{
    const int PressesTold = 10;
    const int LinesOfAnError = 8;

    static readonly bool prints = Environment.GetEnvironmentVariable("TRAIL") is { Length: > 0 };

    readonly Lock guard = new();
    readonly Queue<string> lately = [];
    readonly Dictionary<string, string> faults = [];
    readonly HashSet<PopupUIType> opened = [];
    readonly HashSet<PopupUIType> openedLately = [];

    public Diary() => Log.Printed += Hear;

    public int Presses { get; private set; }

    public string Faults => string.Join("\n\n", faults.Values);

    public string Coverage
    {
        get
        {
            var all = Enum.GetValues<PopupUIType>().Where(type => UtilPopupUI.GetResourcesName(type) != "").ToList();
            return $"{all.Count(opened.Contains)} of {all.Count} popups opened; never: {string.Join(' ', all.Except(opened))}";
        }
    }

    public void Dispose() => Log.Printed -= Hear;

    public void See(PopupUIType popup)
    {
        opened.Add(popup);
        openedLately.Add(popup);
    }

    public bool HasOpenedSinceAsked(PopupUIType popup) => openedLately.Remove(popup);

    public void Press(string what)
    {
        Presses++;
        Note(what);
    }

    public void Note(string what)
    {
        lock (guard)
        {
            if (prints)
                Console.WriteLine($"{Presses} {Environment.CpuUsage.TotalTime.TotalSeconds:0.00}s {what}");
            lately.Enqueue(what);
            if (lately.Count > PressesTold)
                lately.Dequeue();
        }
    }

    /// <param name="seen">What stood on the screen.</param>
    public void Fault(string what, string seen = "")
    {
        lock (guard)
        {
            var told = $"At press {Presses}: {what}\n  after {string.Join(", ", lately)}";
            if (seen != "")
                told += $"\n  {seen}";
            if (faults.TryAdd(string.Concat(what.Take(200)), told))
                Console.WriteLine(told); // a long run is read while it goes on
        }
    }

    void Hear(Severity level, string text)
    {
        if (Critic.IsFault(level, text))
            Fault(string.Join('\n', text.Split('\n').Take(LinesOfAnError)));
    }
}
