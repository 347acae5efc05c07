using Engine.Core;
using Engine.UI;
using Game.App;
using Game.Model;
using Game.UI.Framework;

namespace Game.UI.Lobby;

/// <summary>The calendar of the month. It is opened with its index, and takes today's gift by itself.</summary>
public sealed class AttendanceDayPopupUI : ClaimPopup
{
    /// <summary>The stamp is seen before the words come.</summary>
    internal const float SecondsOfStamp = 0.5f;

    [Content] Text m_txtTitle;
    [Content] List<AttendanceItem> m_attendanceItems = [];

    long attendanceIdx;
    bool m_recivedReward;

    protected override uint Title => 0;

    public override PopupUIType GetPopupUIType() => PopupUIType.LobbyAttendanceDayPopupUI;

    public static void Open(long attendanceIdx) =>
        Bus?.ShowHighPopupUI(PopupUIType.LobbyAttendanceDayPopupUI, attendanceIdx);

    protected override void OnOpen(object? argument)
    {
        attendanceIdx = argument as long? ?? 0;
        m_recivedReward = false;
        TakeGift();
    }

    void TakeGift()
    {
        var calendar = VezDataManager.User.AttendanceDictionary.GetValueOrDefault(attendanceIdx);
        if (calendar is { AttendanceResetTimeSec: < 0 })
            Web?.ReqAttendance(attendanceIdx);
    }

    /// <summary>With a new day, there is another gift.</summary>
    public override void OnResQuestRemainSec()
    {
        base.OnResQuestRemainSec();
        TakeGift();
    }

    /// <summary>Who is quicker than the stamp is told all the same.</summary>
    protected override void OnHidePopup()
    {
        if (m_recivedReward)
            ShowGetRewardMessage();
    }

    protected override void Draw()
    {
        if (!VezDataManager.User.AttendanceDictionary.TryGetValue(attendanceIdx, out var calendar))
            return;
        m_txtTitle.SetText(calendar.TemplateInfo.m_uNameStringTIDRef);
        AttendanceItem.Fill(m_attendanceItems, calendar, 0, m_recivedReward);
    }

    public override void OnResAttendance(long attendaceIDX)
    {
        m_recivedReward = attendaceIDX == attendanceIdx;
        Redraw();
        After(SecondsOfStamp, ShowGetRewardMessage);
    }

    internal static void ShowGetRewardMessage() => Screens.FlushReservedMessages(PopupUIType.MsgOpenGet);
}
