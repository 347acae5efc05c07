using Rules.Model;
using Rules.Tables;

namespace Rules.Checks;

/// <summary>What stages and the screens before them take for granted.</summary>
static class StageChecks
{
    const int StagesOfChapter = StoryRules.StagesInChapter, MostStages = 50, Difficulties = 3;

    // The reverse story opens behind the first of these, the spirits behind the second, the towers behind the last.
    static readonly uint[] gates = [ReverseStoryRules.OpensWith, 11003, ChallengeRules.OpensTowers];

    [ContentRule]
    static void ChaptersHaveFiveStages(ScenarioTemplate table, ContentReport report)
    {
        var stages = table.Collection.Values.Where(stage => stage.m_eModeType == ModeType.STORY).ToList();
        if (stages.Count > MostStages || stages.Count % StagesOfChapter != 0)
            report.Add($"the story has whole chapters of {StagesOfChapter} stages, and {MostStages} at most: {stages.Count}");
        for (var i = 0; i < stages.Count; i++)
        {
            var id = i + 1;
            var chapter = i / StagesOfChapter + 1;
            if (stages[i].m_uID != id || (int)stages[i].m_eChapter != chapter)
                report.Add(stages[i], $"this is stage {id} of the story, which has to be its id; it belongs to chapter {chapter}");
        }
    }

    [ContentRule]
    static void EachPartOfZarnHasAFirstStage(ZarnTemplate table, ContentReport report)
    {
        foreach (var gate in gates)
            if (!table.Contains(gate))
                report.Add($"stage {gate} is missing: other modes open behind it");
        var starRewards = VezTemplateManager.ZarnStarReward.Collection.Values
            .Select(row => (row.m_eZarnCategory, row.m_eZarnLevel, row.m_eModeType)).ToHashSet();
        foreach (var part in table.Collection.Values
            .GroupBy(stage => (stage.m_eZarnCategory, stage.m_eZarnLevel, stage.m_eModeType)))
        {
            if (part.All(stage => stage.m_iLevel != 1))
                report.Add(part.First(), $"{part.Key} has no stage 1");
            if (part.All(stage => stage.m_iFirstRewardValue == 0))
                report.Add(part.First(), $"{part.Key} has no stage with a first reward");
            if (!starRewards.Contains(part.Key))
                report.Add(part.First(), $"{part.Key} has no row of star rewards");
        }
    }

    [ContentRule]
    static void SomebodySpecialAlwaysComes(SpecialMonsterTemplate table, ContentReport report)
    {
        foreach (var group in table.Collection.Values.GroupBy(row => row.m_uGroupID))
            if (group.Sum(row => row.m_iGroupChance) < Odds.Certain)
                report.Add(group.First(), $"the chances of group {group.Key} have to be {Odds.Certain} together");
    }

    [ContentRule]
    static void RiftsAreFoundByDay(DailyInvasionTemplate table, ContentReport report)
    {
        for (var day = DayType.MONDAY; day <= DayType.SUNDAY; day++)
            for (var level = 1; level <= Difficulties; level++)
                if (!table.Contains((uint)((int)day * 100 + level)))
                    report.Add($"the rift of {day}, difficulty {level}, has to be row {(int)day * 100 + level}");
    }

    [ContentRule]
    static void RaidsRiseInTheirGroup(RaidTemplate table, ContentReport report)
    {
        if (!table.Contains(101))
            report.Add("raid 101 is missing: it says when raids open");
        foreach (var group in table.Collection.Values.GroupBy(raid => raid.m_uGroupID))
            foreach (var (lower, higher) in group.Zip(group.Skip(1)))
                if (higher.m_eRaidLevel <= lower.m_eRaidLevel)
                    report.Add(higher, $"the raids of group {group.Key} have to stand in the order of their levels");
    }

    [ContentRule]
    static void EachBossComesInAllDifficultiesAtOnce(WorldBossTemplate table, ContentReport report)
    {
        foreach (var boss in table.Collection.Values.GroupBy(row => row.m_eWorldBossType))
        {
            if (boss.Count() != Difficulties)
                report.Add(boss.First(), $"{boss.Key} needs {Difficulties} difficulties");
            if (boss.Select(row => (row.m_iOpenTime, row.m_iEndTime)).Distinct().Count() > 1)
                report.Add(boss.First(), $"all difficulties of {boss.Key} have the same hours");
        }
    }
}
