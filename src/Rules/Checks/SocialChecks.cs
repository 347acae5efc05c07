using Rules.Model;
using Rules.Tables;

namespace Rules.Checks;

/// <summary>What ranks, missions, shops and other screens of the lobby take for granted.</summary>
static class SocialChecks
{
    [ContentRule]
    static void TheFirstStepOfAnAchievementIsItsGroup(AchieveTemplate table, ContentReport report)
    {
        foreach (var group in table.Collection.Values.GroupBy(row => row.m_uGroupID))
            if (group.First().m_uID != group.Key)
                report.Add(group.First(), $"the first step of achievement {group.Key} needs the same id");
    }

    [ContentRule]
    static void MissionsCanBeDone(QuestTemplate table, ContentReport report)
    {
        foreach (var division in table.Collection.Values.Where(row => row.m_bIsProgress).GroupBy(row => row.m_eDivision))
        {
            var others = division.Count(row =>
                row.m_eQuestType != QuestType.QUEST_COMPLETE && QuestRules.OpensWith(row.m_eQuestType) == 0);
            foreach (var row in division)
                if (!QuestRules.IsCounted(row.m_eQuestType))
                    report.Add(row, $"nothing that anybody does counts for {row.m_eQuestType}");
                else if (row.m_eQuestType == QuestType.QUEST_COMPLETE && row.m_iClearValue > others)
                    report.Add(row, $"asks for {row.m_iClearValue} other {division.Key} missions, and a new hero can do {others}");
        }
    }

    [ContentRule]
    static void AchievementsAreCounted(AchieveTemplate table, ContentReport report) =>
        AreCounted(table.Collection.Values, row => row.m_eAchieveType, report);

    [ContentRule]
    static void MainMissionsAreCounted(MainQuestTemplate table, ContentReport report) =>
        AreCounted(table.Collection.Values, row => row.m_eAchieveType, report);

    [ContentRule]
    static void TasksOfTheJourneyAreCounted(JourneyEventTemplate table, ContentReport report)
    {
        var tasks = table.Collection.Values.Where(row => row.m_eJourneyType == JourneyType.CHAIN);
        AreCounted(tasks, row => row.m_eAchieveType, report);
    }

    static void AreCounted<T>(IEnumerable<T> rows, Func<T, AchieveType> deed, ContentReport report) where T : notnull
    {
        foreach (var row in rows)
            if (deed(row) == AchieveType.NONE)
                report.Add(row, "nothing that anybody does counts for it: it needs an m_eAchieveType");
    }

    [ContentRule]
    static void MainMissionsFollowEachOther(MainQuestTemplate table, ContentReport report)
    {
        var before = (Step: 0, ID: 0u);
        foreach (var quest in table.Collection.Values)
        {
            if (quest.m_iStep < before.Step || quest.m_iStep > before.Step + 1 || quest.m_uID <= before.ID)
                report.Add(quest, $"step {quest.m_iStep}, mission {quest.m_uID}: steps go on one by one, and ids rise");
            before = (quest.m_iStep, quest.m_uID);
        }
    }

    [ContentRule]
    static void CalendarsOfEventsHaveATab(AttendanceTemplate table, ContentReport report)
    {
        var calendars = VezTemplateManager.EventContent.GetEventList().FindAll(tab =>
            tab.m_eEventType is EventType.ATTENDANCE_7 or EventType.ATTENDANCE_14 or EventType.ATTENDANCE_21);
        foreach (var row in table.Collection.Values)
            if (row.m_eAttendanceType == AttendanceType.EVENT && !calendars.Exists(tab => tab.m_uEventTIDRef == row.m_uID))
                report.Add(row, $"no tab of the events shows calendar {row.m_uID}, so nobody gets its gifts");
    }

    [ContentRule]
    static void TimeCanBeReached(AccessTimeTemplate table, ContentReport report)
    {
        foreach (var reward in table.Collection.Values)
            if (reward.m_iTime > AccessTimeRewardData.MostMinutes)
                report.Add(reward, $"nobody gets beyond {AccessTimeRewardData.MostMinutes} minutes");
    }

    [ContentRule]
    static void LowerRanksStandBefore(RankTemplate table, ContentReport report)
    {
        foreach (var ranks in table.Collection.Values.GroupBy(rank => rank.m_eBattleType))
            foreach (var (lower, higher) in ranks.Zip(ranks.Skip(1)))
                if (higher.m_uID != lower.m_uID + 1 || higher.m_iRankPointMin < lower.m_iRankPointMin)
                    report.Add(higher, $"the ranks of {ranks.Key} rise, each one id above the one below it");
                else if (lower.m_uNextRankTIDRef == 0)
                    report.Add(lower, "only the top rank has no next one");
    }

    [ContentRule]
    static void EveryRankHasDailyRewards(BattleDailyRewardTemplate table, ContentReport report)
    {
        foreach (var rewards in table.Collection.Values.Where(row => row.m_eBattleRewardType == BattleRewardType.DAILY)
            .GroupBy(row => (row.m_eBattleType, row.m_eRankGrade)))
            if (rewards.Zip(rewards.Skip(1)).Any(pair => pair.Second.m_iPlayValue <= pair.First.m_iPlayValue)
                || rewards.First().m_iPlayValue <= 0)
                report.Add(rewards.First(), $"the matches that {rewards.Key} asks for have to rise, above 0");
    }

    [ContentRule]
    static void ChannelsHaveNoGaps(ChannelTemplate table, ContentReport report)
    {
        var sum = 0;
        foreach (var band in table.Collection.Values)
            if ((sum += band.m_iChannelValue) != band.m_iChannelSum)
                report.Add(band, $"m_iChannelSum has to be {sum}: the channels so far");
    }

    [ContentRule]
    static void WishesHaveTheirPlaces(GachaStoreTemplate table, ContentReport report)
    {
        foreach (var wish in table.Collection.Values)
        {
            var category = (wish.m_uID - 1) / 4 + 1;
            if ((uint)wish.m_eCategory != category)
                report.Add(wish, $"places {category * 4 - 3} to {category * 4} belong to {(GachaCategory)category}");
            else if (wish.m_uID % 2 == 1 != (wish.m_eGachaType != GachaType.SINGLE))
                report.Add(wish, "the first and third wish of a page draw eleven, the others one");
        }
    }

    [ContentRule]
    static void ThanksRise(GachaBonusTemplate table, ContentReport report)
    {
        foreach (var bonus in table.Collection.Values)
            if (bonus.m_iGachaPointValue1 <= 0
                || bonus.m_iGachaPointValue2 < bonus.m_iGachaPointValue1
                || bonus.m_iGachaPointValue3 < bonus.m_iGachaPointValue2)
                report.Add(bonus, "the points have to rise, above 0");
    }

    [ContentRule]
    static void FriendshipHasAllGrades(FriendGradeTemplate table, ContentReport report)
    {
        foreach (var grade in Enum.GetValues<FriendGradeType>())
            if (grade != 0 && table.Collection.Values.All(row => row.m_eFriendGradeType != grade))
                report.Add($"{grade} is missing");
    }
}
