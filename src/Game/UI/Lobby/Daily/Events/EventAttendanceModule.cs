using Engine.Core;
using Game.App;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Lobby;

/// <summary>The calendar of an event, a week a page. Looking at it takes today's gift.</summary>
public sealed class EventAttendanceModule : BaseEventContentPage
{
    const int Week = 7;
    const uint WeekNumber = 218000101;

    [Content] List<TabToggle> m_pageToggles = [];
    [Content] List<AttendanceItem> m_attendanceItems = [];

    EventContentInfo? m_eventInfo;
    int pageNumber;
    bool RecivedReward;

    Attendance? Calendar =>
        m_eventInfo == null ? null : VezDataManager.NetData.GetAttendanceData(m_eventInfo.m_uEventTIDRef);

    int Pages => (int)m_eventInfo!.m_eEventType / Week;

    protected override void OnCreate()
    {
        foreach (var (i, tab) in m_pageToggles.Index())
            tab.OnTabSwitched = (_, isOn) =>
            {
                if (!isOn || i == pageNumber)
                    return;
                pageNumber = i;
                RecivedReward = false;
                Refresh();
            };
    }

    /// <summary>Begins at the page of the next day. That stays when the day is taken, so that its stamp is seen.</summary>
    public override void SetEventInfo(EventContentInfo info)
    {
        m_eventInfo = info;
        RecivedReward = false;
        pageNumber = Math.Min((Calendar?.Day ?? 0) / Week, Pages - 1);
        if (Calendar is { IsDue: true } due)
            Web?.ReqAttendance(due.AttendanceIdx);
    }

    public override void Refresh()
    {
        foreach (var (i, tab) in m_pageToggles.Index())
        {
            var week = TemplateExtension.GetTextFormat(WeekNumber, i + 1);
            tab.Show(i < Pages);
            tab.SetButtonText(week, week);
        }
        m_pageToggles[pageNumber].IsOn = true;
        if (Calendar is { } calendar)
            AttendanceItem.Fill(m_attendanceItems, calendar, pageNumber * Week, RecivedReward);
    }

    public void OnResAttendance(long attendanceIdx) => RecivedReward = Calendar?.AttendanceIdx == attendanceIdx;
}
