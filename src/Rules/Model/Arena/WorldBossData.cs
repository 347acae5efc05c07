using Rules.Tables;

namespace Rules.Model;

/// <summary>Which world boss is there, until when, and how far the hero may go.</summary>
public sealed partial class WorldBossData(HeroData hero)
{
    readonly Dictionary<WorldBossType, IReadOnlyList<int>> m_dicWorldBossClear = [];
    WorldBossStateDate? current;
    DateTime? plannedDay;

    /// <summary>The windows of the server's day: the bosses, and the times between them.</summary>
    public IReadOnlyList<WorldBossStateDate> WorldBossStateDateList { get; private set; } = [];

    /// <summary>The boss that is there; NONE while players wait for the next.</summary>
    public WorldBossType bossType { get; private set; } = WorldBossType.ERENOS_LIGHT;

    /// <summary>Seconds until the next window.</summary>
    public double RemainSec { get; private set; }

    /// <summary>The boss that is there, or the last one, by difficulty.</summary>
    public OrderedDictionary<WorldBossLevel, WorldBossInfo> dicCurrentTimeBossInfo { get; } = [];

    /// <summary>The highest difficulty that is open to the hero.</summary>
    public WorldBossLevel maxCanClearLevel =>
        FindHighestLevel(m_dicWorldBossClear.GetValueOrDefault(current?.eWorldBossType ?? bossType) ?? []);

    /// <summary>The party that the hero leads or has joined; 0 for none.</summary>
    public ulong partyId;

    /// <summary>The boss that the player has chosen to fight.</summary>
    public WorldBossInfo? currentSelectedBossInfo;

    /// <summary>Rewards that wait to be taken.</summary>
    public bool IsGetWorldBossRankReward;
    public bool IsGetWorldBossGuildReward;

    /// <summary>Developers open the mode at any time.</summary>
    public bool IsOpenWorldBoss;

    /// <summary>The bosses that the hero has beaten, in that order.</summary>
    public void InitWorldBossInfo(IReadOnlyList<int> ClearLightList, IReadOnlyList<int> ClearDarknessList)
    {
        m_dicWorldBossClear[WorldBossType.ERENOS_LIGHT] = [.. ClearLightList];
        m_dicWorldBossClear[WorldBossType.ERENOS_DARKNESS] = [.. ClearDarknessList];
        CalculateWorldBossTimeState();
    }

    /// <summary>For a hero that has become the active one, and for a new window.</summary>
    public void RefreshWorldBossData()
    {
        CalculateWorldBossTimeState();
        hero.Session.News.WorldBossTimeChanged?.Invoke();
    }

    /// <summary>What holds now by the server's clock.</summary>
    public void CalculateWorldBossTimeState()
    {
        var now = hero.Account.Net.ServerTime;
        if (plannedDay != now.Date)
        {
            plannedDay = now.Date;
            WorldBossStateDateList = PlanDay(now);
        }
        var window = current?.Holds(now) == true ? current : FindWindow(now);
        RemainSec = window == null ? 0 : (window.cEndTime - now).TotalSeconds;
        if (window == null || window == current)
            return;
        current = window;
        bossType = window.IsWait ? WorldBossType.NONE : window.eWorldBossType;
        dicCurrentTimeBossInfo.Clear();
        foreach (var row in VezTemplateManager.WorldBoss.Collection.Values)
            if (row.m_eWorldBossType == window.eWorldBossType)
                dicCurrentTimeBossInfo.TryAdd(row.m_eWorldBossLevel, row);
    }

    WorldBossStateDate? FindWindow(DateTime now) => WorldBossStateDateList.FirstOrDefault(window => window.Holds(now));

    /// <summary>
    /// A window for each opening hour, and after each the time until the next, which may reach into another day.
    /// </summary>
    static List<WorldBossStateDate> PlanDay(DateTime now)
    {
        var hours = VezTemplateManager.WorldBoss.Collection.Values
            .DistinctBy(row => row.m_iOpenTime)
            .OrderBy(row => row.m_iOpenTime).ToList();
        var plan = new List<WorldBossStateDate>();
        if (now.Year < 2 || hours.Count == 0) // the server has not told the time yet
            return plan;
        foreach (var day in new[] { now.AddDays(-1), now })
            for (var i = 0; i < hours.Count; i++)
            {
                var row = hours[i];
                var boss = WorldBossStateDate.Of(day, row.m_iOpenTime, row.m_iEndTime, row.m_eWorldBossType, false);
                var next = i + 1 < hours.Count
                    ? day.Date.AddHours(hours[i + 1].m_iOpenTime)
                    : day.Date.AddDays(1).AddHours(hours[0].m_iOpenTime);
                plan.Add(boss);
                plan.Add(new(boss.cEndTime, next, boss.eWorldBossType, true));
            }
        return plan;
    }

    /// <summary>One more than the last that was beaten.</summary>
    static WorldBossLevel FindHighestLevel(IReadOnlyList<int> cleared) =>
        cleared.Count > 0 && VezTemplateManager.WorldBoss.FindContext((uint)cleared[^1]) is { } last
            ? (WorldBossLevel)Math.Min((int)last.m_eWorldBossLevel + 1, (int)WorldBossLevel.MASTER)
            : WorldBossLevel.NORMAL;

    public bool IsCanEnterTimeState() => IsOpenWorldBoss || bossType != WorldBossType.NONE;

    /// <summary>Whether a difficulty is open to the hero and, if that is asked, the hero strong enough for it.</summary>
    public bool IsCanEnterDifficulty(WorldBossLevel level, bool warpointcheck) =>
        level <= maxCanClearLevel && (!warpointcheck || hero.GetHeroWarPoint >= PowerNeededFor(level));

    /// <summary>None for a difficulty that the boss doesn't have: no hero is strong enough for it.</summary>
    int? PowerNeededFor(WorldBossLevel level) => dicCurrentTimeBossInfo.GetValueOrDefault(level)?.m_iBattlePowerLimit;
}
