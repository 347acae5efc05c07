using Rules.Tables;

namespace Rules.Model;

/// <summary>Events that reward playing: content played, the journey, minutes of today.</summary>
partial class HeroData
{
    /// <summary>Tasks in each step of the journey.</summary>
    public const int JourneyTasks = 10;

    /// <summary>By the ids of their rows.</summary>
    public readonly OrderedDictionary<uint, ContentPlayEventData> playEventDic = [];

    /// <summary>By step, then by the ids of their rows.</summary>
    public readonly OrderedDictionary<int, OrderedDictionary<uint, JourneyEventData>> journeyEventDic = [];

    /// <summary>The task whose reward is being taken.</summary>
    public JourneyEventData? currentRequestJourenyData;

    /// <summary>By the ids of their rows.</summary>
    public readonly OrderedDictionary<int, AccessTimeRewardData> accessTimeRewardDic = [];

    /// <summary>Seconds played today.</summary>
    public double AccessTimeAccumulatedSec;

    // ---- Content played

    public void InitPlayEventData()
    {
        playEventDic.Clear();
        foreach (var row in VezTemplateManager.ContentPlayEvent.Collection.Values)
            playEventDic.Add(row.m_uID, new(row));
    }

    public void UpdatePlayEventInfo(IEnumerable<OvrinCommon.ContentPlayEvent>? events) => Each(events, record =>
    {
        if (GetPlayEventInfo((uint)record.TemplateID) is { } held)
        {
            held.currentValue = record.CurrentValue;
            held.resetDateSec = record.ResetDateSec;
            held.rewarded = record.Rewarded;
        }
    });

    public ContentPlayEventData? GetPlayEventInfo(uint eventid) => playEventDic.GetValueOrDefault(eventid);

    public bool IsHavePlayEventReward() =>
        playEventDic.Values.Any(e => !e.rewarded && e.currentValue >= e.PlayEventContext.m_iClearValue);

    // ---- The journey

    public void InitJourneyEventData()
    {
        journeyEventDic.Clear();
        foreach (var row in VezTemplateManager.JourneyEventTemplate.Collection.Values)
            SubDictionary(journeyEventDic, row.m_iJourneyStep).Add(row.m_uID, new(row));
    }

    public void UpdateJourneyEventInfo(IEnumerable<OvrinCommon.Journey>? journeys) => Each(journeys, record =>
    {
        if (GetJourneyEventInfo(record.JourneyStep, (uint)record.JourneyId) is { } held)
        {
            held.journeyIdx = record.JourneyIdx;
            held.currentValue = record.CurrentValue;
            held.complete = record.Complete;
            held.rewarded = record.Rewarded;
        }
    });

    public JourneyEventData? GetJourneyEventInfo(int stepid, uint eventid) =>
        journeyEventDic.GetValueOrDefault(stepid)?.GetValueOrDefault(eventid);

    IEnumerable<JourneyEventData> Journey => journeyEventDic.Values.SelectMany(step => step.Values);

    /// <summary>The first step whose reward waits; the last one when all are taken.</summary>
    public int GetCurrentJourneyStep()
    {
        var step = 1;
        foreach (var entry in Journey)
        {
            if (entry.journeyType == JourneyType.FINAL_REWARD)
                break;
            step = entry.journeyStep;
            if (entry is { journeyType: JourneyType.STEP_REWARD, rewarded: false })
                break;
        }
        return step;
    }

    /// <summary>How many tasks of a step are done and rewarded.</summary>
    public int GetCurrentStepClearCount(int stepnum) =>
        Math.Min(JourneyTasks, journeyEventDic.GetValueOrDefault(stepnum)?.Values.Count(entry => entry.rewarded) ?? 0);

    /// <summary>The first task of a step whose reward has not been taken; -1 for none.</summary>
    public int GetCurrentJourneyItem(int stepnum) =>
        journeyEventDic.GetValueOrDefault(stepnum)?.Values.FirstOrDefault(entry => !entry.rewarded)?.journeyId ?? -1;

    public JourneyEventData? GetJourneyData(int id) => Journey.FirstOrDefault(entry => entry.journeyId == id);

    // ---- Minutes of today

    /// <summary>No reward is taken yet: at the start, and when a day ends.</summary>
    public void ResetAccessTimeReward()
    {
        accessTimeRewardDic.Clear();
        foreach (var row in VezTemplateManager.AccessTime.Collection.Values)
            accessTimeRewardDic.Add((int)row.m_uID, new(row));
    }

    /// <summary>Notes the rewards that were taken.</summary>
    public void UpdateAccessTimeReward(IEnumerable<int>? rewardlist) => Each(rewardlist, id =>
    {
        if (accessTimeRewardDic.TryGetValue(id, out var reward))
            reward.state = ACCESSREWARDSTATE.eReceived;
    });

    /// <summary>A reward for the minutes of today can be taken now.</summary>
    public bool IsGetAccessReward()
    {
        var minutes = (int)AccessTimeAccumulatedSec / 60;
        foreach (var reward in accessTimeRewardDic.Values) // asked in every frame
            if (reward.state != ACCESSREWARDSTATE.eReceived && reward.accessTimeContext.m_iTime <= minutes)
                return true;
        return false;
    }

    /// <summary>A reward for the minutes of today has yet to be taken.</summary>
    public bool IsExistReward()
    {
        foreach (var reward in accessTimeRewardDic.Values) // this one, too
            if (reward.state != ACCESSREWARDSTATE.eReceived)
                return true;
        return false;
    }
}
