using Rules.Model;

namespace Game.App;

/// <summary>Counts how long the hero's player has been there today: the server rewards it.</summary>
partial class VezTimeManager
{
    const double SecondsOfDay = 86400, accumlateIntervalSec = 60;

    double sendAccumlatedSec;
    bool m_isAccessRewardShown;

    /// <summary>The time of the day is counted. A login begins that.</summary>
    public bool bUpdateAccessTime { get; set; }

    public void ResetAccumulateTime() => sendAccumlatedSec = 0;

    void UpdateAccessTimeAccumulatedMin()
    {
        if (!bUpdateAccessTime)
            return;
        Now.AccessTimeExpireDateUtcSec -= Time.RealDelta;
        if (Now.AccessTimeExpireDateUtcSec <= 0)
            BeginAccessDay();
        else
            CountAccessTime(MyHero);
    }

    void BeginAccessDay()
    {
        Now.AccessTimeExpireDateUtcSec += SecondsOfDay;
        ResetAccumulateTime();
        foreach (var hero in VezDataManager.User.heroData_list)
        {
            hero.AccessTimeAccumulatedSec = 0;
            hero.ResetAccessTimeReward();
        }
        m_isAccessRewardShown = false;
        Bus?.OnResetAccessReward();
        Bus?.OnRefreshAccessReward(true);
        RefreshAccessBadge();
    }

    void CountAccessTime(HeroData hero)
    {
        hero.AccessTimeAccumulatedSec += Time.UnscaledDelta;
        sendAccumlatedSec += Time.UnscaledDelta;
        if (sendAccumlatedSec >= accumlateIntervalSec)
        {
            ResetAccumulateTime();
            Web?.ReqAccessTimeUpdate((int)hero.AccessTimeAccumulatedSec / 60);
        }
        var hasReward = hero.IsGetAccessReward();
        if (hasReward && !m_isAccessRewardShown)
            RefreshAccessBadge();
        m_isAccessRewardShown = hasReward;
        if (hasReward) // in each frame: who shows it may have come since the last
            Bus?.OnRefreshAccessReward(false);
    }

    static void RefreshAccessBadge()
    {
        Now.ChangeBadge("LoginReward");
        Bus?.OnRefreshBadge();
    }
}
