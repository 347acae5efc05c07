using Game.App;
using Game.UI.Account;
using Game.UI.Framework;
using Game.UI.Lobby;
using Ovrin2Protocol;
using OvrinProtocol;
using Rules.Model;
using Rules.Tables;

namespace Game.Net;

/// <summary>Calendars and events: gifts for coming by, for staying, and for playing what events ask for.</summary>
partial class WebNet
{
    const uint GiftOfTheDay = 203010001, GiftsForStaying = 200020091;

    public void ReqAttendance(long attendanceIDX) =>
        SendRequest(MsgID.MsgAttendance,
            new AttendanceRequest { AttendanceIdx = (int)attendanceIDX }, isLoadingIconView: false);

    void ResAttendance(OvrinWebResponse? cResponse)
    {
        var calendars = VezDataManager.User.AttendanceDictionary;
        switch (cResponse?.ErrorCode)
        {
            case ErrorCode.Ok:
                var reply = ParseFrom<AttendanceResponse>(cResponse);
                calendars.Remove(reply.ExpiredAttendanceIdx);
                if (ReplyChanges.TakeUp(reply).Find(line => line.SavedType == RewardType.ATTENDANCE_REWARD) is { } taken
                    && VezDataManager.NetData.GetAttendanceData(taken.TemplateID) is { } calendar)
                    TellOfDay(calendar);
                break;
            case ErrorCode.AlreadyAttended when ParseFrom<AttendanceResponse>(cResponse).RefreshAttendance is { } record:
                if (calendars.TryGetValue(record.AttendanceIdx, out var held))
                    held.AttendanceResetTimeSec = record.AttendanceResetTimeSec;
                Bus?.OnResAttendanceFaild();
                break;
        }
        VezDataManager.NetData.ChangeAttendanceBadges();
    }

    void TellOfDay(Attendance calendar)
    {
        if (calendar.RewardInfo is { m_eRewardType: RewardType.MONEY or RewardType.MATERIAL } day)
        {
            var gift = new RewardInfo(day.m_eRewardType, day.m_uRewardTIDRef, day.m_iRewardValue);
            Now.Announce(TemplateExtension.GetTextFormat(GiftOfTheDay, gift.Name, gift.Value), gift.IconPath);
            Now.IsNewPost = true;
        }
        else
            ReqGetMailCount(); // the gift may lie there
        if (calendar.AttendanceType == AttendanceType.MAIN)
            VezGameServicesManager.Instance.LocalPushRegister(LocalPushType.ATTENDANCE, 0);
        Bus?.OnResAttendance(calendar.AttendanceIdx);
    }

    /// <summary>Takes all that is due after so many minutes.</summary>
    public void ReqAccessTimeGetReward(int accesstime)
    {
        if (accesstime >= 1)
            SendRequest(MsgID.MsgAccessTimeGetReward, new AccessTimeGetRewardRequest { CurrentAccessTimeMins = accesstime });
    }

    void ResAccessTimeGetReward(AccessTimeGetRewardResponse reply)
    {
        MessagePopupExtension.RewardDlg(GiftsForStaying, ReplyChanges.TakeUp(reply));
        MyHero.UpdateAccessTimeReward(reply.ChangeAccessTimeRewardList);
        if (Bus is not { } proxy)
            return;
        proxy.OnResAccessTimeGetReward();
        proxy.OnRefreshMoney();
        VezBadgeManager.Instance.UpdateValueOfType(NoticeableType.LoginReward);
        proxy.OnRefreshBadge();
        proxy.OnRefreshAccessReward(true);
    }

    // ---- The rewards of these two come by mail

    public void ReqCompleteContentPlayEvent(int id) =>
        SendRequest(MsgID.MsgCompleteContentPlayEvent,
            new CompleteContentPlayEventRequest { ContentPlayEventTemplateID = id });

    void ResCompleteContentPlayEvent(CompleteContentPlayEventResponse reply, CompleteContentPlayEventRequest? request)
    {
        ReplyChanges.TakeUp(reply);
        Now.IsNewPost = true;
        Bus?.OnResCompleteContentPlayEvent((uint)(request?.ContentPlayEventTemplateID ?? 0));
    }

    public void ReqCompleteJourneyEvent(int id, int groupid) =>
        SendRequest(MsgID.MsgCompleteJourneyEvent,
            new CompleteJourneyEventRequest { JourneyEventId = id, GroupId = groupid });

    void ResCompleteJourneyEvent(CompleteJourneyEventResponse reply)
    {
        ReplyChanges.TakeUp(reply);
        Now.IsNewPost = true;
        Bus?.OnResCompleteJourneyEvent();
    }
}
