using OvrinCommon;
using static OvrinCommon.HOT_TIME_EVENT_CONTENT;
using Buff = OvrinCommon.HOT_TIME_EVENT_BUFF;

namespace Rules.Model;

/// <summary>The hot times of every kind of play. Whoever listens hears when one begins and ends.</summary>
public sealed class HotTimeEventData
{
    public Action<HotTimeEvent>? Started, Ended;

    readonly OrderedDictionary<HOT_TIME_EVENT_CONTENT, List<HotTimeEvent>> m_dicEvents = [];

    public void UpdateContentEvents(IDictionary<int, HotTimeEvents> events)
    {
        foreach (var (content, list) in events)
            UpdateContentEvents((HOT_TIME_EVENT_CONTENT)content, list);
    }

    /// <summary>Replaces all hot times of a kind of play. No list at all changes nothing.</summary>
    public void UpdateContentEvents(HOT_TIME_EVENT_CONTENT content, HotTimeEvents? netData)
    {
        if (netData == null)
            return;
        if (content is HotTimeEventNone or HotTimeEventPvpDuel or HotTimeEventPvpArena)
        {
            VezLogManager.Warning("HotTime Update has been skipped : Events of type \"{0}\" are currently not supported", content);
            return;
        }
        var old = GetEvents(content);
        m_dicEvents[content] = [.. netData.Events.Where(record => record.EventType == content)
            .Select(record => new HotTimeEvent(record))];
        foreach (var hotTime in m_dicEvents[content].ToArray())
        {
            if (!IsUsable(content, hotTime.BuffType))
            {
                VezLogManager.Warning("Contents type \"{0}\" can not be used with Buff type \"{1}\".", content, hotTime.BuffType);
                continue;
            }
            var before = old.Find(hotTime.Equals);
            if (before != null)
            {
                StopTimers(before);
                old.Remove(before);
            }
            if (hotTime.RemainToEnd > 0)
                Run(hotTime);
            else if (before?.RemainToEnd > 0)
                NotifyEnd(hotTime);
        }
        foreach (var hotTime in old)
        {
            StopTimers(hotTime);
            NotifyEnd(hotTime);
        }
    }

    /// <summary>Whether that kind of play can give that bonus.</summary>
    public static bool IsUsable(HOT_TIME_EVENT_CONTENT content, Buff buff) => content switch
    {
        HotTimeEventStage or HotTimeEventRaid => buff is Buff.Exp or Buff.Gold,
        HotTimeEventZarn => buff is Buff.Exp or Buff.Gold or Buff.HellPoint,
        HotTimeEventDaily => buff == Buff.UpgradeStone,
        HotTimeEventGacha => buff is Buff.EquipLegendary or Buff.CostumeHero,
        HotTimeEventEnchant => buff == Buff.ReduceEquipEnchantCost,
        _ => false,
    };

    void Run(HotTimeEvent hotTime)
    {
        hotTime.TimerEndIdx = ModelTimer.Start(hotTime.RemainToEnd, () =>
        {
            if (m_dicEvents[hotTime.ContentType].RemoveAll(listed => ReferenceEquals(listed, hotTime)) > 0)
                NotifyEnd(hotTime);
        });
        if (hotTime.RemainToStart > 0)
            hotTime.TimerStartIdx = ModelTimer.Start(hotTime.RemainToStart, () => NotifyStart(hotTime));
        else
            NotifyStart(hotTime);
    }

    static void StopTimers(HotTimeEvent hotTime)
    {
        ModelTimer.Stop(ref hotTime.TimerStartIdx);
        ModelTimer.Stop(ref hotTime.TimerEndIdx);
    }

    void NotifyStart(HotTimeEvent hotTime)
    {
        VezLogManager.Debug("<color=yellow>HotTime Start !!</color> - {0}", hotTime);
        Started?.Invoke(hotTime);
    }

    void NotifyEnd(HotTimeEvent hotTime)
    {
        VezLogManager.Debug("<color=yellow>HotTime End !!</color> - {0}", hotTime);
        Ended?.Invoke(hotTime);
    }

    /// <summary>The hot times of a kind of play, also those that have yet to begin.</summary>
    public List<HotTimeEvent> GetEvents(HOT_TIME_EVENT_CONTENT content) => m_dicEvents.GetValueOrDefault(content) ?? [];

    /// <summary>The hot times with one bonus, of every kind of play.</summary>
    public List<HotTimeEvent> GetEvents(Buff buff) =>
        [.. m_dicEvents.Values.SelectMany(events => events).Where(hotTime => hotTime.BuffType == buff)];

    /// <summary>The first hot time of a kind of play with that bonus, whether or not it has begun.</summary>
    public HotTimeEvent? GetEvent(HOT_TIME_EVENT_CONTENT content, Buff buff) =>
        GetEvents(content).Find(hotTime => hotTime.BuffType == buff);

    // ---- What runs now

    public List<HotTimeEvent> GetActiveEventsAll() =>
        [.. m_dicEvents.Values.SelectMany(events => events).Where(hotTime => hotTime.IsActive)];

    public List<HotTimeEvent> GetActiveEvents(HOT_TIME_EVENT_CONTENT content) =>
        GetEvents(content).FindAll(hotTime => hotTime.IsActive);

    public List<HotTimeEvent> GetActiveEvents(Buff buff) => GetEvents(buff).FindAll(hotTime => hotTime.IsActive);

    public HotTimeEvent? GetActiveEvent(HOT_TIME_EVENT_CONTENT content, Buff buff) =>
        m_dicEvents.GetValueOrDefault(content)?.Find(hotTime => hotTime.BuffType == buff && hotTime.IsActive);

    /// <summary>What is taken off the price of strengthening now.</summary>
    public HotTimeEvent? SaleAtTheForge => GetActiveEvent(HotTimeEventEnchant, Buff.ReduceEquipEnchantCost);

    /// <summary>Asks the first with that bonus only, even when another runs behind it.</summary>
    public bool IsEventActive(HOT_TIME_EVENT_CONTENT content, Buff buff) => GetEvent(content, buff)?.IsActive ?? false;
}
