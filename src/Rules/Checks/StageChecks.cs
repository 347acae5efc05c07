using Rules.Tables;

namespace Rules.Checks;

/// <summary>What stages and the screens before them take for granted.</summary>
static class StageChecks
{
    const int StagesOfChapter = 5, MostStages = 50, Difficulties = 3;

    // The duel, the towers, the rifts and others open behind these.
    static readonly uint[] gates = [11001, 11003, 11010];

    [ContentRule]
    static void ChaptersHaveFiveStages(ScenarioTemplate table, ContentReport report)
    {
        var stages = table.Collection.Values.Where(stage => stage.m_eModeType == ModeType.STORY).ToList();
        if (stages.Count > MostStages || stages.Count % StagesOfChapter != 0)
            report.Add($"the story has whole chapters of {StagesOfChapter} stages, and {MostStages} at most: {stages.Count}");
        for (var i = 0; i < stages.Count; i++)
            if (stages[i].m_uID != i + 1 || (int)stages[i].m_eChapter != i / StagesOfChapter + 1)
                report.Add(stages[i], $"this is stage {i + 1} of the story, and that has to be its id; it belongs to chapter {i / StagesOfChapter + 1}");
    }

    [ContentRule]
    static void EachPartOfZarnHasAFirstStage(ZarnTemplate table, ContentReport report)
    {
        foreach (var gate in gates)
            if (!table.Contains(gate))
                report.Add($"stage {gate} is missing: other modes open behind it");
        foreach (var part in table.Collection.Values.GroupBy(stage => (stage.m_eZarnCategory, stage.m_eZarnLevel, stage.m_eModeType)))
        {
            if (part.All(stage => stage.m_iLevel != 1))
                report.Add(part.First(), $"{part.Key} has no stage 1");
            if (part.All(stage => stage.m_iFirstRewardValue == 0))
                report.Add(part.First(), $"{part.Key} has no stage with a first reward");
            if (VezTemplateManager.ZarnStarReward.Collection.Values.All(row => (row.m_eZarnCategory, row.m_eZarnLevel, row.m_eModeType) != part.Key))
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
            if (group.Zip(group.Skip(1)).FirstOrDefault(pair => pair.Second.m_eRaidLevel <= pair.First.m_eRaidLevel) is { Second: { } raid })
                report.Add(raid, $"the raids of group {group.Key} have to stand in the order of their levels");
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
