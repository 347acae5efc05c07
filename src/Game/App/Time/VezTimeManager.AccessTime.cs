using Rules.Model;

namespace Game.App;

/// <summary>Counts how long the hero's player has been there today: the server rewards it.</summary>
partial class VezTimeManager
{
    const double SecondsOfDay = 86400, accumlateIntervalSec = 60;

    double sendAccumlatedSec;
    bool m_isAccessRewardShown;

    /// <summary>A login begins to count.</summary>
    public bool bUpdateAccessTime { get; set; }

    public void ResetAccumulateTime() => sendAccumlatedSec = 0;

    void UpdateAccessTimeAccumulatedMin()
    {
        if (!bUpdateAccessTime)
            return;
        VezDataManager.GameData.AccessTimeExpireDateUtcSec -= Time.RealDelta;
        if (VezDataManager.GameData.AccessTimeExpireDateUtcSec <= 0)
            BeginAccessDay();
        else
            CountAccessTime(VezDataManager.Hero);
    }

    void BeginAccessDay()
    {
        VezDataManager.GameData.AccessTimeExpireDateUtcSec += SecondsOfDay;
        ResetAccumulateTime();
        foreach (var hero in VezDataManager.User.heroData_list)
        {
            hero.AccessTimeAccumulatedSec = 0;
            hero.ResetAccessTimeReward();
        }
        m_isAccessRewardShown = false;
        var bus = VezProxyManager.GetGameProxy();
        bus?.OnResetAccessReward();
        bus?.OnRefreshAccessReward(true);
        RefreshAccessBadge();
    }

    void CountAccessTime(HeroData hero)
    {
        hero.AccessTimeAccumulatedSec += Time.UnscaledDelta;
        sendAccumlatedSec += Time.UnscaledDelta;
        if (sendAccumlatedSec >= accumlateIntervalSec)
        {
            ResetAccumulateTime();
            VezNetworkManger.Web?.ReqAccessTimeUpdate((int)hero.AccessTimeAccumulatedSec / 60);
        }
        var hasReward = hero.IsGetAccessReward();
        if (hasReward && !m_isAccessRewardShown)
            RefreshAccessBadge();
        m_isAccessRewardShown = hasReward;
        if (hasReward) // in each frame: who shows it may have come since the last
            VezProxyManager.GetGameProxy()?.OnRefreshAccessReward(false);
    }

    static void RefreshAccessBadge()
    {
        VezDataManager.GameData.ChangeBadge("LoginReward");
        VezProxyManager.GetGameProxy()?.OnRefreshBadge();
    }
}
