/*
 * Finds rows whose stated effects would change nothing, or not what they seem to. Conditions and
 * their terms are compared with fixed lists and limits. The options of gear, sets, costumes,
 * followers and passive skills go through Check, which asks CalculateHeroState whether an option
 * counts. The skills of cores and the promotions of costumes have tests of their own. Some rules
 * also look into other tables through VezTemplateManager, so an edit to one table can bring up
 * reports on another.
 */
using Rules.Model;
using Rules.Tables;

namespace Rules.Checks;

/// <summary>What a row says of itself is worth nothing if no rule of the game reads it.</summary>
static class PromiseChecks
{
    /// <summary>Of these there is a sign on the screen, and nothing else.</summary>
    static readonly ConditionType[] idle =
        [ConditionType.NONE, ConditionType.BUFF_ADD_RANKPOINT_PER, ConditionType.DEBUFF_DRAIN_HEALTH];

    /// <summary>Points, of which one percent takes 1,200.</summary>
    static readonly ConditionType[] ratings =
    [
        ConditionType.BUFF_CRI_RATE_UP_PER, ConditionType.BUFF_CRI_RATE_RES_UP_PER,
        ConditionType.BUFF_PNT_UP_PER, ConditionType.BUFF_PNT_RES_UP_PER,
    ];

    [ContentRule]
    static void ConditionsDoSomething(ConditionTemplate table, ContentReport report)
    {
        var terms = VezTemplateManager.TermsOption.Collection;
        // Collects the conditions that item attributes bring by options whose terms have
        // m_iIsFirstApplyBool at 1. Only these, and BUFF_DRAIN_HEALTH, may have an m_iRate below
        // Odds.Certain further down. An option whose terms have no row gives null here and is left
        // out.
        var rolled = VezTemplateManager.itemAttribute.Collection.Values.SelectMany(row => row.m_Options)
            .Where(option => terms.GetValueOrDefault(option.m_uTermsOptionTIDRef)?.m_iIsFirstApplyBool == 1)
            .Select(option => option.m_uConditionTIDRef).ToHashSet();
        // The first branch that fits wins, so a row gets one report at most. A rating of 0.05
        // looks like a share written where points belong and is reported, while 0 and negative
        // values pass. DEBUFF_SLOW takes values above 0 up to 1: at 0.3 the slowed keep 30 percent
        // of their speed.
        foreach (var row in table.Collection.Values)
            if (idle.Contains(row.m_eCondition))
                report.Add(row, $"{row.m_eCondition} shows an icon and does nothing");
            else if (ratings.Contains(row.m_eCondition) && row.m_fValue is > 0 and < 1)
                report.Add(row, $"{row.m_eCondition} counts 1200 for one percent: {row.m_fValue} is nothing");
            else if (row.m_eCondition == ConditionType.DEBUFF_SLOW && row.m_fValue is <= 0 or > 1)
                report.Add(row, "the slowed keep m_fValue of their speed");
            else if (row.m_iRate < Odds.Certain
                && row.m_eCondition != ConditionType.BUFF_DRAIN_HEALTH
                && !rolled.Contains(row.m_uID))
                report.Add(row, $"no dice are thrown for it: m_iRate has to be {Odds.Certain}, but for what gear lets hits bring");
    }

    /// <summary>Somebody who is below a share of health is so in each frame.</summary>
    [ContentRule]
    static void NothingHappensInEachFrame(TermsOptionTemplate table, ContentReport report)
    {
        // One slot with any other term is enough to pass, since the row then waits for something
        // to happen.
        foreach (var row in table.Collection.Values)
            if (IsNoEvent(row.m_e1stTerms) && IsNoEvent(row.m_e2ndTerms) && IsNoEvent(row.m_e3rdTerms))
                report.Add(row, "HP_UNDER alone holds in each frame: take HP_UNDER_ONCE, or add a count");

        // NONE has to count here as well, or HP_UNDER beside two empty slots would slip through.
        static bool IsNoEvent(TermsType terms) => terms is TermsType.NONE or TermsType.HP_UNDER;
    }

    [ContentRule]
    static void GearHasOptionsThatCount(ItemOptionTemplate table, ContentReport report) =>
        Check(table.Collection.Values, row => [row.m_eOption], report);

    [ContentRule]
    static void SetsHaveOptionsThatCount(ItemAttributeTemplate table, ContentReport report) =>
        Check(table.Collection.Values, row => row.m_Options.Select(option => option.m_eOption), report);

    [ContentRule]
    static void CostumesHaveOptionsThatCount(ItemCostumeOptionTemplate table, ContentReport report) =>
        Check(table.Collection.Values, row => [row.m_eOptionType], report);

    [ContentRule]
    static void OutfitsHaveOptionsThatCount(ItemCostumeAttributeTemplate table, ContentReport report) => Check(
        table.Collection.Values,
        row => [row.m_eOptionType1, row.m_eOptionType2, row.m_eOptionType3, row.m_eOptionType4],
        report);

    [ContentRule]
    static void FollowersHaveOptionsThatCount(FollowerBuffTemplate table, ContentReport report) =>
        Check(table.Collection.Values, row => [row.m_eOption], report);

    [ContentRule]
    static void PassiveSkillsHaveOptionsThatCount(PassiveSkillTemplate table, ContentReport report) =>
        Check(table.Collection.Values, row => [row.m_eOption], report);

    /// <summary>Cores are the partner's.</summary>
    [ContentRule]
    static void CoresImproveSkillsOfPartners(ItemCoreOptionTemplate table, ContentReport report)
    {
        // The members' numbers serve as ids in the PC table. A partner without a row there adds no
        // skills, so the cores for its skills are reported below.
        CharacterConstant[] partners = [CharacterConstant.TOOTH, CharacterConstant.SHADOW, CharacterConstant.WISE];
        var skills = partners
            .SelectMany(partner => VezTemplateManager.PC.GetPCInfo((uint)partner)?.m_dicSkillTID.Values.ToArray() ?? [])
            .ToHashSet();
        foreach (var row in table.Collection.Values)
            if (!skills.Contains(row.m_uOptionSkillTIDRef))
                report.Add(row, $"{row.m_uOptionSkillTIDRef} is no skill of a partner, and cores improve no other");
    }

    [ContentRule]
    static void PromotedCostumesAreBetter(ItemCostumeTemplate table, ContentReport report)
    {
        // Rows for which Tailor.Promoted gives null have no promotion and are passed over. The
        // others must keep their m_uItemCostumeAttributeTIDRef, which ties them to their set, and
        // change each of their main options.
        foreach (var row in table.Collection.Values)
            if (Tailor.Promoted(row) is { } next
                && (next.m_uItemCostumeAttributeTIDRef != row.m_uItemCostumeAttributeTIDRef || LeavesAnOption(row, next)))
                report.Add(row, $"a promotion to {next.m_uID} takes it out of its set, or leaves its option as it was");

        // Getting the same option back from Tailor.Promoted means that the promotion doesn't
        // improve it. One such option in the row's main group is enough for a report; a group
        // without options gives none.
        static bool LeavesAnOption(ItemCostumeInfo row, ItemCostumeInfo next) =>
            VezTemplateManager.ItemCostumeOption.Collection.Values.Any(option =>
                option.m_uGroupID == row.m_uMainItemCostumeOptionTIDRef && Tailor.Promoted(option, next) == option);
    }

    /// <summary>
    /// The caller's function lists the options of a row, one or several, so that tables of
    /// different shapes share this test. NONE is an empty slot and passes. A row is reported once
    /// for each option that doesn't count, so one with two of them appears twice.
    /// </summary>
    static void Check<T>(IEnumerable<T> rows, Func<T, IEnumerable<OptionType>> options, ContentReport report)
        where T : notnull
    {
        foreach (var row in rows)
            foreach (var option in options(row))
                if (option != OptionType.NONE && !CalculateHeroState.Counts(option))
                    report.Add(row, $"{option} changes nothing in any fight, nor its rewards");
    }
}
