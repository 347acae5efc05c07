using Game.Model;
using Game.UI.Account;

namespace Game.App;

/// <summary>Hands what the player's data tells on to the screens.</summary>
partial class VezDataManager
{
    static VezDataManager() => ForwardNews();

    static GameData NewSession() => new()
    {
        FindsLobby = static () =>
            VezSceneManager.IsInstance() && VezSceneManager.Instance.IsCurrentSceneType(SceneType.LobbyScene),
    };

    static void ForwardNews()
    {
        NetData.GoodsDue = static type => Web?.ReqRefreshGoods(type);
        HotTimeEvent.Started = static hotTime => Bus?.HotTimeStart(hotTime);
        HotTimeEvent.Ended = static hotTime => Bus?.HotTimeEnd(hotTime);
        var news = GameData.News;
        news.Announced = static (text, icon) => Bus?.OnAnnounce(text, icon);
        news.Objected = static text => Bus?.OnObjection(text);
        news.QuestAccomplished = static quest => Bus?.QuestAccomplished(quest, false);
        news.AchieveAccomplished = static achieve => Bus?.AchieveAccomplished(achieve, false);
        news.AchieveUpdated = static achieve =>
        {
            if (VezGameServicesManager.IsInstance())
                VezGameServicesManager.Instance.OnConfirmAchieve(achieve);
        };
        news.AchievesRefreshed = static () => Bus?.OnRefreshLobbyDailyMission();
        news.NoticeAdded = static notice => Bus?.NotificationAdd(notice);
        news.NoticeRemoved = static type => Bus?.NotificationRemove(type);
        news.StepReached = static step =>
        {
            if (VezGameServicesManager.IsInstance())
                VezGameServicesManager.Instance.SetAdjustEvent(step);
        };
        news.ErrandEnded = static index => Bus?.OnTimesUpRequstForFollower(index);
        news.SubscriptionDue = static product => Bus?.OnTimesUpSubscriptionProductAcquisition(product);
        news.WorldBossTimeChanged = static () => Bus?.OnUpdateWorldBossTime();
        news.ConsecutivePlayStopped = static () => VezSceneManager.CurrentScene?.StopRoutines();
    }
}
