namespace Game.App;

// World bosses come and go by the servers' clock.
partial class VezTimeManager
{
    long m_worldBossSecond;

    /// <summary>A login begins to watch for them.</summary>
    public bool bUpdateWorldBossEventTime { get; set; }

    /// <summary>Until the boss that is there leaves, or the next one comes.</summary>
    public double WorldBossEventRemainSec => VezDataManager.worldBossData.RemainSec;

    void UpdateWorldBossEventTime()
    {
        if (!bUpdateWorldBossEventTime)
            return;
        var second = VezDataManager.NetData.ServerTime.Ticks / TimeSpan.TicksPerSecond;
        if (second == m_worldBossSecond)
            return;
        m_worldBossSecond = second;
        var bosses = VezDataManager.worldBossData;
        var before = bosses.bossType;
        bosses.CalculateWorldBossTimeState();
        if (bosses.bossType != before)
            bosses.RefreshWorldBossData();
    }
}
