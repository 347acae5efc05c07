using Engine.Core;
using Engine.UI;
using Game.Model;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;
using static OvrinCommon.HOT_TIME_EVENT_CONTENT;
using Play = OvrinCommon.HOT_TIME_EVENT_CONTENT;

namespace Game.UI.Lobby;

/// <summary>The sign of one bonus, seen while it holds a hot time that gives it. It tells how much that is.</summary>
public sealed class HotTimeBuffIcon : ToolTipArea
{
    /// <summary>What gives more. Of wishes and the smith, the bonus tells by itself.</summary>
    static readonly Dictionary<Play, uint> plays = new()
    {
        [HotTimeEventStage] = 250010001,
        [HotTimeEventZarn] = Texts.Zarn,
        [HotTimeEventRaid] = Texts.Raids,
        [HotTimeEventDaily] = Texts.Rifts,
        [HotTimeEventPvpDuel] = 254010001,
        [HotTimeEventPvpArena] = Texts.TeamArena,
    };

    [Content] Image m_buffIcon;

    // All of one bonus, one for each kind of play at most.
    readonly List<HotTimeEvent> m_events = [];

    public bool IsIconActive => m_events.Count > 0;

    /// <summary>Passes over one that isn't running, or that gives another bonus than those before.</summary>
    public void AddEventContext(HotTimeEvent? ev)
    {
        if (ev is not { IsActive: true } || (IsIconActive && m_events[0].BuffType != ev.BuffType))
            return;
        if (m_events.IndexOf(ev) is >= 0 and var place)
            m_events[place] = ev;
        else
            m_events.Add(ev);
        m_buffIcon.Sprite = ev.GetBuffIconResource();
        GameObject.SetActive(true);
    }

    public void RemoveEventContext(HotTimeEvent ev)
    {
        m_events.Remove(ev);
        GameObject.SetActive(IsIconActive);
    }

    public void Clear()
    {
        m_events.Clear();
        GameObject.SetActive(false);
    }

    /// <summary>A line for each hot time.</summary>
    public string GetComposedTooltipMessage() => string.Join('\n', m_events.Select(ev =>
        plays.TryGetValue(ev.ContentType, out var play)
            ? $"{TemplateExtension.GetText(play)}: {ev.ToolTipMessage}"
            : ev.ToolTipMessage));

    protected override void Tell(PointerEvent e)
    {
        if (m_events is [var first, ..])
            MessagePopupExtension.ToolTip(first.ToolTipTitle, GetComposedTooltipMessage(), e);
    }
}
