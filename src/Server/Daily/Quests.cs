using OvrinProtocol;
using Rules.Model;
using Rules.Tables;
using Server.Deeds;
using Server.Web;
using Quest = OvrinCommon.Quest;

namespace Server.Daily;

/// <summary>
/// What there is to do each day, week and month. The quests of guilds are for their members, and come back each week.
/// </summary>
[Family]
static class Quests
{
    /// <summary>
    /// A client whose day has turned unnoticed may ask for what is gone: that is refused without a word.
    /// </summary>
    public static CompleteQuestResponse Complete(Call call, CompleteQuestRequest request)
    {
        var (quest, row) = Held(call).FirstOrDefault(held => held.Quest.QuestId == request.QuestId);
        Call.Require(quest is { IsComplete: false } && quest.ProcessValue >= row.m_iClearValue, Refusal.Silently);
        quest.IsComplete = true;
        call.State<News>().Quests.Add(quest.QuestIdx);
        Rewards.Grant(call, row.m_eRewardType, row.m_uRewardTIDRef, row.m_iRewardValue);
        if (row.m_eQuestType != QuestType.QUEST_COMPLETE)
            Count(call, IsForAllOthers, 1);
        Progress.Count(call, row.m_eDivision switch
        {
            QuestDivision.DAILY => AchieveType.DAILYQUESTS_COMPLETE,
            QuestDivision.WEEKLY => AchieveType.WEEKLYQUESTS_COMPLETE,
            _ => AchieveType.NONE,
        });
        return call.Tell(new CompleteQuestResponse { QuestIdx = quest.QuestIdx });

        bool IsForAllOthers(QuestInfo other) =>
            other.m_eQuestType == QuestType.QUEST_COMPLETE && other.m_eDivision == row.m_eDivision;
    }

    internal static void Count(Call call, AchieveType deed, int times)
    {
        var kind = QuestRules.KindOf(deed);
        var hasGuild = call.Hero.GuildIdx != 0;
        if (kind != QuestType.NONE)
            Count(call, row => row.m_eQuestType == kind && (hasGuild || row.m_eDivision != QuestDivision.GUILD), times);
    }

    static void Count(Call call, Func<QuestInfo, bool> counts, int times)
    {
        foreach (var (quest, row) in Held(call))
            if (counts(row) && quest.ProcessValue < row.m_iClearValue)
            {
                quest.ProcessValue = Progress.Sum(quest.ProcessValue, times, row.m_iClearValue);
                call.State<News>().Quests.Add(quest.QuestIdx);
            }
    }

    static IEnumerable<(Quest Quest, QuestInfo Row)> Held(Call call) =>
        from quest in call.Hero.QuestList.Values
        let row = Tables.Quest.Collection.GetValueOrDefault((uint)quest.QuestId)
        where row is { m_bIsProgress: true }
        select (quest, row);

    /// <summary>Adds the quests that the hero can do by now, and those that are newer than the hero.</summary>
    [At(Moment.NewDay), At(Moment.Login)]
    internal static void HandOut(Call call)
    {
        foreach (var row in QuestRules.DueFor(call.Hero))
        {
            var index = call.NextIndex();
            call.Hero.QuestList.Add(index, new()
            {
                QuestIdx = index, QuestId = (int)row.m_uID, Division = (int)row.m_eDivision,
            });
            call.State<News>().Quests.Add(index);
        }
    }

    [At(Moment.NewDay)]
    static void BeginDay(Call call) => Reset(call, QuestDivision.DAILY);

    [At(Moment.NewWeek)]
    static void BeginWeek(Call call) => Reset(call, QuestDivision.WEEKLY, QuestDivision.GUILD);

    [At(Moment.NewMonth)]
    static void BeginMonth(Call call) => Reset(call, QuestDivision.MONTHLY);

    static void Reset(Call call, params QuestDivision[] divisions)
    {
        foreach (var quest in call.Hero.QuestList.Values)
            if (quest.ProcessValue > 0 && divisions.Contains((QuestDivision)quest.Division))
            {
                quest.ProcessValue = 0;
                quest.IsComplete = false;
                call.State<News>().Quests.Add(quest.QuestIdx);
            }
    }
}
