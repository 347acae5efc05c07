using OvrinCommon;
using OvrinProtocol;
using Rules.Tables;
using Server.Deeds;
using Server.Mail;
using Server.Web;

namespace Server.Daily;

/// <summary>
/// The journey: steps of tasks. Those of the step that a hero is at count, and are taken in any
/// order. The reward of a step, and the last one, are due when all before them are taken.
/// </summary>
[Family]
static class Journeys
{
    public static CompleteJourneyEventResponse Complete(Call call, CompleteJourneyEventRequest request)
    {
        var row = Open(call)
            .FirstOrDefault(open => open.m_uID == request.JourneyEventId && open.m_uGroupID == request.GroupId);
        Call.Require(row != null && Find(call, row) is { Complete: > 0 }, Refusal.Silently);
        Change(call, row).Rewarded = true;
        Post.Send(call, MailType.JOURNEY_EVENT, row.m_uID,
            [new(row.m_eRewardType, row.m_uRewardTIDRef, row.m_iRewardValue)]);
        if (Open(call).FirstOrDefault() is { m_eJourneyType: not JourneyType.CHAIN } due)
            Advance(call, due, due.m_iClearValue);
        return call.Tell(new CompleteJourneyEventResponse());
    }

    internal static void Count(Call call, AchieveType deed, int times)
    {
        // What comes with a reply that has no place for it, like mail, doesn't
        // count. What was spent does: the next reply with a place tells.
        if (deed is not (AchieveType.STAMINA_USE or AchieveType.GOLD_USE) && !call.CanTell(Journey.Descriptor))
            return;
        var step = Open(call).FirstOrDefault()?.m_iJourneyStep;
        foreach (var row in Open(call))
            if (row.m_iJourneyStep == step && row.m_eJourneyType == JourneyType.CHAIN && row.m_eAchieveType == deed)
                Advance(call, row, times);
    }

    static void Advance(Call call, JourneyEventInfo row, int times)
    {
        if (Find(call, row) is { Complete: > 0 })
            return;
        var task = Change(call, row);
        task.CurrentValue = Progress.Sum(task.CurrentValue, times, row.m_iClearValue);
        task.Complete = task.CurrentValue >= row.m_iClearValue ? 1 : 0;
    }

    /// <summary>The tasks whose reward is not taken, in their order.</summary>
    static IEnumerable<JourneyEventInfo> Open(Call call) =>
        Tables.JourneyEventTemplate.Collection.Values.Where(row => Find(call, row) is not { Rewarded: true });

    static Journey? Find(Call call, JourneyEventInfo row) =>
        call.Hero.JourneyEventList.FirstOrDefault(task => task.JourneyId == row.m_uID);

    static Journey Change(Call call, JourneyEventInfo row)
    {
        if (Find(call, row) is not { } task)
            call.Hero.JourneyEventList.Add(task = new()
            {
                JourneyIdx = call.NextIndex(), JourneyId = (int)row.m_uID,
                GroupId = (int)row.m_uGroupID, JourneyType = (int)row.m_eJourneyType,
                NextJourneyId = (int)row.m_uNextJourneyEventTIDRef,
                ClearValue = row.m_iClearValue, AchieveType = (int)row.m_eAchieveType,
                JourneyStep = row.m_iJourneyStep,
            });
        call.State<News>().Journeys.Add(task.JourneyId);
        return task;
    }
}
