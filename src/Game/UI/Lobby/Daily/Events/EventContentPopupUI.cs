using Engine.Core;
using Engine.UI;
using Game.App;
using Game.Model;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Lobby;

/// <summary>The events that run, a tab for each. Opened with a banner, it begins at that one's event.</summary>
public sealed class EventContentPopupUI : ClaimPopup
{
    const uint EventReward = 141000006;

    [Content] EventAttendanceModule m_eventAttendance;
    [Content] EventPointShopModule m_eventPointShop;
    [Content] EventPlayModule m_eventPlayModule;
    [Content] EventJourneyModule m_eventJourneyModule;

    /// <summary>As many as there may be events at a time, each with its dot.</summary>
    [Content] List<TabToggle> m_tabs = [];
    [Content] Text m_txtEventTime, m_txtEventTitle, m_txtEventDesc;
    [Content] Image m_imgEventBanner;

    List<EventContentInfo> m_eventList = [];
    EventContentInfo? shown;
    BaseEventContentPage? page;
    uint m_firstEventTabID;

    protected override uint Title => 1025;

    public override PopupUIType GetPopupUIType() => PopupUIType.LobbyEventContentUI;

    public static void Open(BannerData? banner) => Bus?.ShowPopupUI(PopupUIType.LobbyEventContentUI, banner);

    protected override void OnCreate()
    {
        foreach (var (i, tab) in m_tabs.Index())
            tab.OnTabSwitched = (_, isOn) =>
            {
                if (isOn && m_eventList[i] != shown)
                    OnToggleEvent(m_eventList[i]);
            };
    }

    protected override void OnOpen(object? argument)
    {
        m_eventList = [.. Tables.EventContent.GetEventList().Where(IsThere)
            .OrderBy(row => row.m_iTapOrder).Take(m_tabs.Count)];
        if (argument is BannerData banner && m_eventList.Exists(row => row.m_uID == banner.m_EventId))
            m_firstEventTabID = banner.m_EventId;
        if ((m_eventList.Find(row => row.m_uID == m_firstEventTabID) ?? m_eventList.FirstOrDefault()) is { } first)
            OnToggleEvent(first);
    }

    protected override void OnHidePopup() => AttendanceDayPopupUI.ShowGetRewardMessage();

    protected override void Draw()
    {
        foreach (var (i, tab) in m_tabs.Index())
        {
            tab.Show(i < m_eventList.Count);
            if (m_eventList.ElementAtOrDefault(i) is not { } row)
                continue;
            tab.SetButtonText(row.m_uNameStringTIDRef, 0);
            tab.SetBadgeActive(IsWaiting(row));
            if (row == shown)
                tab.IsOn = true;
        }
        if (shown == null)
            return;
        m_txtEventTitle.SetText(shown.m_uNameStringTIDRef);
        m_txtEventDesc.SetText(shown.m_uInfoStringTIDRef);
        m_txtEventTime.SetText(shown.m_uTopInfoStringTIDRef);
        CommonUtil.SetIcon(shown.m_szBanner, m_imgEventBanner);
        if (page)
            page.Refresh();
    }

    void OnToggleEvent(EventContentInfo row)
    {
        page.Show(false);
        shown = row;
        page = PageOf(row);
        page.Show(true);
        if (page)
            page.SetEventInfo(row);
        Redraw();
    }

    BaseEventContentPage? PageOf(EventContentInfo row) => row.m_eEventType switch
    {
        EventType.POINT_EXCHANGE => m_eventPointShop,
        EventType.ATTENDANCE_7 or EventType.ATTENDANCE_14 or EventType.ATTENDANCE_21 => m_eventAttendance,
        EventType.JOURNEY_EVENT => m_eventJourneyModule,
        EventType.PLAY_EVENT => m_eventPlayModule,
        _ => null,
    };

    /// <summary>Not every player has the calendar of every event.</summary>
    bool IsThere(EventContentInfo row) => PageOf(row) != m_eventAttendance || CalendarOf(row) != null;

    static Attendance? CalendarOf(EventContentInfo row) =>
        VezDataManager.NetData.GetAttendanceData(row.m_uEventTIDRef);

    /// <summary>The tab shows where the dot of the lobby's button comes from.</summary>
    bool IsWaiting(EventContentInfo row) => row.m_eEventType == EventType.PLAY_EVENT
        ? MyHero.IsHavePlayEventReward()
        : PageOf(row) == m_eventAttendance && CalendarOf(row) is { IsDue: true };

    public void LinkCafe()
    {
        if (shown is { m_iBannerLink: > 0 })
            Community.OpenArticle(shown.m_iBannerLink);
    }

    // ---- Replies

    /// <summary>With a new day, the calendar that is looked at has another gift.</summary>
    public override void OnResQuestRemainSec()
    {
        base.OnResQuestRemainSec();
        if (shown != null && page == m_eventAttendance)
            m_eventAttendance.SetEventInfo(shown);
    }

    public override void OnRefreshMoney() => Redraw();

    public override void OnResCompleteContentPlayEvent(uint id) => TellOfMail();

    public override void OnResCompleteJourneyEvent()
    {
        m_eventJourneyModule.OnResCompleteJourneyEvent();
        TellOfMail();
    }

    public override void OnResAttendance(long attendaceIDX)
    {
        m_eventAttendance.OnResAttendance(attendaceIDX);
        Redraw();
        After(AttendanceDayPopupUI.SecondsOfStamp, AttendanceDayPopupUI.ShowGetRewardMessage);
    }

    void TellOfMail()
    {
        Redraw();
        var gift = TemplateExtension.GetText(EventReward);
        MessagePopupExtension.SystemDlg(TemplateExtension.GetTextFormat(Texts.InYourMail, gift));
        VezSoundManager.Instance.PlayUISound("alert");
    }
}
