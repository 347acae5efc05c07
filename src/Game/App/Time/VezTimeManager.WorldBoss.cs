using Game.UI.Framework;
using Rules.Tables;

namespace Game.App;

// World bosses come and go by the servers' clock.
partial class VezTimeManager
{
    const uint HasCome = 257020026;

    long m_worldBossSecond;

    /// <summary>World bosses are watched for. A login begins that.</summary>
    public bool bUpdateWorldBossEventTime { get; set; }

    /// <summary>Seconds until the boss that is there leaves, or the next one comes.</summary>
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
        if (bosses.bossType == before)
            return;
        UpdateWorldBossTimeEvent(bosses.bossType);
        bosses.RefreshWorldBossData();
    }

    /// <summary>Tells a hero who may face him that he has come or gone.</summary>
    static void UpdateWorldBossTimeEvent(WorldBossType now)
    {
        if (Tables.WorldBoss.GetWorldBossInfoList(WorldBossType.ERENOS_LIGHT) is not [var first, ..]
            || MyHero.scenario_state.Count < first.m_uOpenScenarioTIDRef || Bus is not { } bus)
            return;
        if (now == WorldBossType.NONE)
        {
            bus.OnCloseWorldBossTime();
        }
        else if (VezSceneManager.Instance.IsCurrentSceneType(SceneType.LobbyScene)
            && Screens.GetActivePopup() == PopupUIType.None)
        {
            bus.ShowHighPopupUI(PopupUIType.WorldBossNotice);
        }
        else
        {
            var news = TemplateExtension.GetTextFormat(HasCome, TemplateExtension.GetText(Texts.Erenos));
            VezDataManager.NetData.AddChattingLog_SystemLog(news);
            bus.OnShowSystemNotice(news);
        }
    }
}
