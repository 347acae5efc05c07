using Engine.Core;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Lobby;

/// <summary>Goals for kinds of battles, below two for battles of any kind.</summary>
public sealed class EventPlayModule : BaseEventContentPage
{
    [Content] ClaimList<ContentPlayEventData> m_cScroll = new();

    /// <summary>For the rows of the ids 1 and 2.</summary>
    [Content] List<EventPlayScrollItem> m_clearModules = [];

    public override void SetEventInfo(EventContentInfo info) => m_cScroll.OnEnter(static () =>
        MyHero.playEventDic.Values.Where(goal => goal.contentPlayType != ContentPlayType.CONTENT_CLEAR));

    public override void Refresh()
    {
        m_cScroll.OnRefresh();
        foreach (var (i, panel) in m_clearModules.Index())
        {
            var goal = MyHero.GetPlayEventInfo((uint)i + 1);
            panel.Show(goal?.contentPlayType == ContentPlayType.CONTENT_CLEAR);
            panel.SetInfo(goal, null);
        }
    }

    protected override void OnFrame() => m_cScroll.OnUpdate();
}
