using Engine.Core;
using Game.App;
using Game.UI.Framework;
using Rules.Model;
using static OvrinCommon.HOT_TIME_EVENT_CONTENT;

namespace Game.UI.Lobby;

/// <summary>Marks those of the lobby's buttons behind which a hot time runs. The cell HotMark is such a mark.</summary>
public sealed class LobbyHotTimeBadgeModule : BaseUIModule
{
    [Content] GameObject? m_worldBadge, m_challengeBadge, m_battleBadge, m_heroBadge, m_gachaBadge;

    public override void OnEnter()
    {
        base.OnEnter();
        OnRefresh();
    }

    public override void OnRefresh()
    {
        Mark(m_worldBadge, HotTimeEventStage, HotTimeEventZarn);
        Mark(m_challengeBadge, HotTimeEventRaid, HotTimeEventDaily);
        Mark(m_battleBadge, HotTimeEventPvpDuel, HotTimeEventPvpArena);
        Mark(m_heroBadge, HotTimeEventEnchant);
        Mark(m_gachaBadge, HotTimeEventGacha);
    }

    public void OnHotTimeStart(HotTimeEvent ev) => OnRefresh();

    public void OnHotTimeEnd(HotTimeEvent ev) => OnRefresh();

    static void Mark(GameObject? mark, params OvrinCommon.HOT_TIME_EVENT_CONTENT[] contents)
    {
        if (mark)
            mark.SetActive(contents.SelectMany(VezDataManager.HotTimeEvent.GetActiveEvents).Any());
    }
}
