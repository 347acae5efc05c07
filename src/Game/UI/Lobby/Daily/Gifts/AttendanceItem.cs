using Engine.Core;
using Engine.UI;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Lobby;

/// <summary>One day of a calendar.</summary>
public sealed class AttendanceItem : Component
{
    public enum ReciveType
    {
        Recived = 0,
        /// <summary>Just now.</summary>
        Reciving = 1,
        NotRecive = 2,
    }

    [Content] Text m_txtDay;
    [Content] RewardItem m_rewardItem;
    [Content] GameObject m_reciveMark;
    [Content] EffectSpot m_reciveEffect;

    public ReciveType State { get; private set; }

    /// <summary>Fills some days of a calendar, and hides the views that are left.</summary>
    /// <param name="firstDay">From 0.</param>
    /// <param name="isJustTaken">Its last day was taken a moment ago.</param>
    public static void Fill(List<AttendanceItem> views, Attendance calendar, int firstDay, bool isJustTaken)
    {
        var group = calendar.TemplateInfo.m_uAttendanceRewardTIDRef;
        var days = Tables.AttendanceReward.GetAttendanceReward(group);
        foreach (var (i, view) in views.Index())
        {
            var day = firstDay + i + 1;
            view.Show(day <= days.Count);
            if (day <= days.Count)
                view.SetAttend(days[day - 1], StateOf(day));
        }

        ReciveType StateOf(int day)
        {
            if (day == calendar.Day && isJustTaken)
                return ReciveType.Reciving;
            return day <= calendar.Day || calendar.EndAttendance ? ReciveType.Recived : ReciveType.NotRecive;
        }
    }

    void SetAttend(AttendanceRewardInfo reward, ReciveType recive)
    {
        m_txtDay.Value = $"{reward.m_iRewardDate}";
        m_rewardItem.SetInfo(new(reward.m_eRewardType, reward.m_uRewardTIDRef, reward.m_iRewardValue), true);
        SetRecive(recive);
    }

    void SetRecive(ReciveType recive)
    {
        State = recive;
        m_reciveMark.SetActive(recive != ReciveType.NotRecive);
        m_reciveEffect.Keep(recive == ReciveType.Reciving);
    }
}
