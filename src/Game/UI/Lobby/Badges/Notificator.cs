using Rules.Tables;

namespace Game.UI.Lobby;

/// <summary>Some badges also have a line among the lobby's notices, which in turn light a badge of their own.</summary>
sealed class Notificator(VezBadgeManager badges) : VezBadgeManager.INoticeObserver
{
    static readonly Dictionary<string, NoticeType> m_dicNoticeTypes = new()
    {
        ["gacha_equip_freeuse"] = NoticeType.GACHA_EQUIP_FREE,
        ["gacha_soulstone_freeuse"] = NoticeType.GACHA_SOULSTONE_FREE,
        ["mission_completable_achieve"] = NoticeType.ACHIEVE_COMPLETE,
        ["mission_completable_quest_daily"] = NoticeType.QUEST_COMPLETE_DAILY,
        ["mission_completable_quest_weekly"] = NoticeType.QUEST_COMPLETE_WEEKLY,
        ["mission_completable_quest_monthly"] = NoticeType.QUEST_COMPLETE_MONTHLY,
        ["mission_accomplishable_quest_daily"] = NoticeType.QUEST_UNCOMPLETED_DAILY,
        ["hero_skill_active_upgradable"] = NoticeType.SKILL_LEVEL,
        ["hero_skill_active_acquirable"] = NoticeType.SKILL_ACQUIRE,
        ["hero_follower_summonable"] = NoticeType.FOLLOWER_SUMMON_POSSIBLE,
        ["hero_follower_promotable"] = NoticeType.FOLLOWER_PROMOTION_POSSIBLE,
        ["followerrequest_completable"] = NoticeType.FOLLOWER_REQUEST_COMPLETE,
    };

    public void OnBadgeEvent(IReadOnlyList<string> changed)
    {
        foreach (var address in changed)
            if (m_dicNoticeTypes.TryGetValue(address, out var type))
            {
                Now.SetNotification(type, badges.GetValue(address));
                badges.UpdateValueOfType(NoticeableType.Notification);
            }
    }

    /// <summary>Brings the whole list in line with the badges, whatever has changed.</summary>
    public void UpdateAll() => OnBadgeEvent([.. m_dicNoticeTypes.Keys]);
}
