using Ovrin2Protocol;
using Rules.Tables;
using Server.Deeds;
using Server.Web;

namespace Server.Daily;

/// <summary>
/// The line that leads through the game. What a hero has done before a task came up counts for it, too.
/// </summary>
[Family]
static class MainQuests
{
    public static CompleteMainQuestResponse Complete(Call call, CompleteMainQuestRequest request)
    {
        var quest = call.Hero.ChangeMainQuest;
        Call.Require(quest is { IsComplete: false } && quest.QuestId == request.Id, Refusal.Silently);
        var row = Tables.MainQuest.Collection[(uint)quest.QuestId];
        Call.Require(quest.CurrentValue >= row.m_iClearValue, Refusal.Silently);
        if (Tables.MainQuest.Collection.TryGetValue(row.m_uNextMainQuestTIDRef, out var next))
            call.Hero.ChangeMainQuest = new()
            {
                QuestIdx = quest.QuestIdx, QuestId = (int)next.m_uID,
                QuestStep = next.m_iStep, NextQuestId = (int)next.m_uNextMainQuestTIDRef,
                AchieveType = (int)next.m_eAchieveType,
            };
        else
            quest.IsComplete = true;
        call.State<News>().MainQuest = true;
        Follow(call);
        Rewards.Grant(call, row.m_eRewardType1, row.m_uRewardTIDRef1, row.m_iRewardValue1);
        Rewards.Grant(call, row.m_eRewardType2, row.m_uRewardTIDRef2, row.m_iRewardValue2);
        return call.Tell(new CompleteMainQuestResponse());
    }

    /// <summary>Brings the task up to the hero's tally.</summary>
    internal static void Follow(Call call)
    {
        if (call.Hero.ChangeMainQuest is not { } quest
            || !Tables.MainQuest.Collection.TryGetValue((uint)quest.QuestId, out var row))
            return;
        var reference = row.m_ePlayType == AchievePlayType.SPECIFIC ? row.m_uReferenceTIDRef : 0;
        var times = call.State<Tally>()[row.m_eAchieveType, reference, row.m_eAchieveSubType];
        var done = Math.Min(row.m_iClearValue, times);
        if (done <= quest.CurrentValue)
            return;
        quest.CurrentValue = done;
        call.State<News>().MainQuest = true;
    }
}
