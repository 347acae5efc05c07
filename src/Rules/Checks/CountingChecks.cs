/*
 * Reports rows whose ids break a run of consecutive numbers. Each rule only names a table and
 * picks one of two helpers: HasNoGaps for tables that are a single run from id 1, and CountsUp for
 * tables that may hold several runs, where a level, grade, step or floor has to rise along with
 * the id. The last argument of CountsUp is the number that a run begins with, 0 or 1.
 */
using Rules.Tables;

namespace Rules.Checks;

/// <summary>Many rows are found by adding to an id. These keep such ids in line.</summary>
static class CountingChecks
{
    [ContentRule]
    static void PagesOfRunes(ItemRunePageTemplate table, ContentReport report) => HasNoGaps(table, report);

    [ContentRule]
    static void StepsOfAwakening(ItemCostumeAwakeTemplate table, ContentReport report) => HasNoGaps(table, report);

    [ContentRule]
    static void LevelsOfTheWorkshop(ManufactureLevelTemplate table, ContentReport report) => HasNoGaps(table, report);

    [ContentRule]
    static void EmblemsOfGuilds(GuildMarkTemplate table, ContentReport report) => HasNoGaps(table, report);

    [ContentRule]
    static void ShelvesOfTheGuildShop(GuildStoreTemplate table, ContentReport report) => HasNoGaps(table, report);

    [ContentRule]
    static void AttendanceOfGuilds(GuildAttendanceTemplate table, ContentReport report) => HasNoGaps(table, report);

    [ContentRule]
    static void StepsOfDonations(GuildDonationTemplate table, ContentReport report) => HasNoGaps(table, report);

    [ContentRule]
    static void Battles(BattleTemplate table, ContentReport report) => HasNoGaps(table, report);

    [ContentRule]
    static void LevelsOfSkills(SkillGrowthTemplate table, ContentReport report) =>
        CountsUp(table, report, row => row.m_iSkillLv, 1);

    [ContentRule]
    static void LevelsOfPassiveSkills(PassiveSkillTemplate table, ContentReport report) =>
        CountsUp(table, report, row => row.m_iSkillLv, 0);

    [ContentRule]
    static void LevelsOfCores(ItemCoreEnchantTemplate table, ContentReport report) =>
        CountsUp(table, report, row => row.m_iLevel, 0);

    [ContentRule]
    static void GradesOfFollowers(FollowerPromotionTemplate table, ContentReport report) =>
        CountsUp(table, report, row => (int)row.m_eGrade, 1);

    [ContentRule]
    static void GradesOfTheirHelp(FollowerBuffTemplate table, ContentReport report) =>
        CountsUp(table, report, row => (int)row.m_eGrade, 1);

    [ContentRule]
    static void StepsOfSpirits(PossessionAwakeTemplate table, ContentReport report) =>
        CountsUp(table, report, row => row.m_iStep, 1);

    [ContentRule]
    static void FloorsOfTowers(InfiniteTowerTemplate table, ContentReport report) =>
        CountsUp(table, report, row => row.m_iFloor, 1);

    /// <summary>
    /// Looks one id back from each row, so a gap is reported once, at the row after it: ids 1, 2, 5
    /// give one report, on 5, saying that 4 is missing. An empty table passes.
    /// </summary>
    static void HasNoGaps<T>(BaseStandardTemplate<T> table, ContentReport report) where T : BaseStandardContext, new()
    {
        foreach (var id in table.Collection.Keys)
            if (id != 1 && !table.Contains(id - 1))
                report.Add(table.Collection[id], $"ids count from 1 here, and {id - 1} is missing");
    }

    /// <summary>
    /// A row numbered first or lower begins a run and needs nothing before it. Each other row needs
    /// the id before its own to exist and to be numbered one less: with first at 1, ids 101, 102,
    /// 103 at levels 1, 2, 4 bring a report on 103, because 102 would have to be level 3.
    /// </summary>
    static void CountsUp<T>(BaseStandardTemplate<T> table, ContentReport report, Func<T, int> number, int first)
        where T : BaseStandardContext, new()
    {
        foreach (var row in table.Collection.Values)
            if (number(row) > first
                && !(table.Collection.TryGetValue(row.m_uID - 1, out var before) && number(before) == number(row) - 1))
                report.Add(row, $"{row.m_uID} is number {number(row)}, so {row.m_uID - 1} has to be number {number(row) - 1}");
    }
}
