using Engine.Core;
using Game.App;
using Game.UI.Framework;
using Rules.Model;
using Buff = OvrinCommon.HOT_TIME_EVENT_BUFF;
using Play = OvrinCommon.HOT_TIME_EVENT_CONTENT;

namespace Game.UI.Lobby;

/// <summary>
/// A row of the bonuses that some kinds of play give right now; without any it isn't seen. Its owner enters it when it is
/// shown, and passes on the two events of the bus. The cell HotTimes is one.
/// </summary>
public sealed class HotTimeIconUIModule : BaseUIModule
{
    [Content] List<Play> m_contentsTypes = [];

    /// <summary>One for each bonus, in the order of their numbers.</summary>
    [Content] List<HotTimeBuffIcon> m_buffIcons = [];

    public override void OnEnter()
    {
        base.OnEnter();
        OnRefresh();
    }

    public override void OnRefresh()
    {
        foreach (var icon in m_buffIcons)
            icon.Clear();
        ActivateModule(false);
        foreach (var ev in m_contentsTypes.SelectMany(VezDataManager.HotTimeEvent.GetActiveEvents))
            OnHotTimeStart(ev);
    }

    public void OnHotTimeStart(HotTimeEvent ev)
    {
        if (FindIcon(ev) is not { } icon)
            return;
        icon.AddEventContext(ev);
        ActivateModule(IsAnyIconActive());
    }

    public void OnHotTimeEnd(HotTimeEvent ev)
    {
        if (FindIcon(ev) is not { } icon)
            return;
        icon.RemoveEventContext(ev);
        // The next may have begun already.
        icon.AddEventContext(VezDataManager.HotTimeEvent.GetActiveEvent(ev.ContentType, ev.BuffType));
        ActivateModule(IsAnyIconActive());
    }

    public bool IsAnyIconActive() => m_buffIcons.Exists(icon => icon.IsIconActive);

    public bool IsAvailableContent(Play content) => m_contentsTypes.Contains(content);

    HotTimeBuffIcon? FindIcon(HotTimeEvent ev) =>
        IsAvailableContent(ev.ContentType) ? m_buffIcons.ElementAtOrDefault(ev.BuffType - Buff.Exp) : null;
}
