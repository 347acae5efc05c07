/*
 * Collects log entries and shows them as a short bar or as a panel. OnEvent only stores an entry
 * and raises LogAdded; OnFrame does the drawing, so many entries in one frame cost one refresh.
 * OnPressHidden switches between the two views and raises the same flag, so that the panel is
 * filled without waiting for a new entry.
 */
using Engine.Core;
using Engine.UI;
using Game.App;
using LogLevel = Base.LogLevel;

namespace Game.DevTools;

/// <summary>
/// Shows the latest error or piece of information over the game for some seconds. Three quick presses on the left edge
/// of the screen open the last hundred, with their places in the code.
/// </summary>
public sealed class DebugNotice : Component, ILogObserver
{
    const int MostLines = 100, Presses = 3;
    const float ShowSeconds = 5, SlideSeconds = 0.2f, PressSeconds = 1.1f;
    const LogLevel Kept = LogLevel.Exception | LogLevel.Error | LogLevel.Info;

    [Content] GameObject m_bar, m_panel;
    [Content] Text m_message, m_count;
    [Content] ScrollView m_scroll;
    /// <summary>Copied for each line of the panel.</summary>
    [Content] GameObject m_line;

    readonly List<LogItemInfo> m_llLogs = [];
    readonly List<Text> m_lines = [];
    /// <summary>
    /// Negative infinity keeps IsShow false until the first entry has come.
    /// </summary>
    double lastAdded = double.NegativeInfinity, firstClicked;
    int clickCount;
    bool LogAdded;

    public bool PanelMode { get; private set; }

    /// <summary>The panel scrolls to new lines.</summary>
    public bool AutoScroll { get; private set; } = true;

    public bool IsShow => Time.RealNow - lastAdded < ShowSeconds;

    protected override void OnCreate() => Logger.Instance.ConnectObserver(this);

    protected override void OnDestroy()
    {
        if (Logger.IsInstance())
            Logger.Instance.DisconnectObserver(this);
    }

    public void OnEvent(Logger logger, LogItemInfo info)
    {
        // The levels are bits; whatever is not in Kept is dropped.
        if ((info.Level & Kept) == 0)
            return;
        m_llLogs.Add(info);
        // One entry comes in at a time, so taking out one is enough to hold the limit.
        if (m_llLogs.Count > MostLines)
            m_llLogs.RemoveAt(0);
        lastAdded = Time.RealNow;
        LogAdded = true;
    }

    public void OnPressHidden()
    {
        // The time runs from the first press, not from the last. Presses at 0, 0.5 and 1.0 seconds
        // switch the view; at 0, 0.6 and 1.2 the third is too late and counts as the first of a
        // new three.
        if (clickCount == 0 || Time.RealNow - firstClicked > PressSeconds)
        {
            firstClicked = Time.RealNow;
            clickCount = 0;
        }
        if (++clickCount == Presses)
        {
            PanelMode = !PanelMode;
            clickCount = 0;
            // Must stay false while there are no entries, because OnFrame then reads the last one,
            // and an empty list would throw.
            LogAdded = m_llLogs.Count > 0;
        }
    }

    public void OnAutoScroll(bool isOn) => AutoScroll = isOn;

    protected override void OnFrame()
    {
        m_panel.SetActive(PanelMode);
        m_bar.SetActive(!PanelMode && IsShow);
        if (m_bar.ActiveSelf)
        {
            // Falls from 1 to 0 in 0.2 seconds, so the text slides into place from one text size
            // away; after 0.1 seconds half of that is left. Each new entry starts it again.
            var left = Math.Max(0, 1 - (float)(Time.RealNow - lastAdded) / SlideSeconds);
            ((RectTransform)m_message.Transform).AnchoredPosition = new(0, -m_message.Size * left);
        }
        if (!LogAdded)
            return;
        LogAdded = false;
        var latest = m_llLogs[^1];
        m_message.Value = latest.Log.Split('\n')[0];
        m_message.Color = latest.GetMessageColor();
        m_count.Value = $"Logs({m_llLogs.Count})";
        if (PanelMode)
            FillPanel();
    }

    void FillPanel()
    {
        // Copies are made only as entries need them and are then used again. The number of entries
        // never falls between two fills, so no copy is left with old text.
        while (m_lines.Count < m_llLogs.Count)
        {
            var line = Instantiate(m_line, m_scroll.Content);
            line.SetActive(true);
            m_lines.Add(line.Get<Text>()!);
        }
        // All are written anew, since at the limit each entry moves up by one line.
        foreach (var (line, info) in m_lines.Zip(m_llLogs))
        {
            line.Value = $"{info.Log}\n{info.StackTrace}".TrimEnd();
            line.Color = info.GetMessageColor();
        }
        if (AutoScroll)
            After(0, () => m_scroll.NormalizedPosition = default); // when the lines have their heights
    }
}
