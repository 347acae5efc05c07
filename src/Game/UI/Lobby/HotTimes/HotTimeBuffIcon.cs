using Engine.Core;
using Engine.UI;
using Game.Model;
using Game.UI.Framework;
using Rules.Model;

namespace Game.UI.Lobby;

/// <summary>The sign of one bonus, seen while it holds a hot time that gives it. It tells how much that is.</summary>
public sealed class HotTimeBuffIcon : ToolTipArea
{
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
    public string GetComposedTooltipMessage() => string.Concat(m_events.Select(ev => ev.ToolTipMessage + "\n"));

    protected override void Tell(PointerEvent e)
    {
        if (m_events is [var first, ..])
            MessagePopupExtension.ToolTip(first.ToolTipTitle, first.ToolTipMessage, e);
    }
}
