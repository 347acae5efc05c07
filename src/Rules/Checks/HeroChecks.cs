/*
 * Reports gaps and contradictions in the tables of heroes, levels, skills, spirits and guardians.
 * Each rule works alone on the one table it is given and only adds to the report. Where rows form
 * a sequence, as with spirits and pattern skills, they are grouped and compared with their
 * neighbours in table order, so moving rows around can bring up a report even if no value has
 * changed.
 */
using Rules.Tables;

namespace Rules.Checks;

/// <summary>What battles and the hero's screens take for granted of heroes and their levels.</summary>
static class HeroChecks
{
    /// <summary>
    /// Partners are found by adding to the hero's id: 1001 belongs to 1, and 1003 to 3.
    /// </summary>
    const uint FirstHero = 1, LastHero = 3, ToPartner = 1000;
    const int CharacterLevels = 60;
    const uint RagePage = 100100;

    [ContentRule]
    static void HeroesHavePartners(PCTemplate table, ContentReport report)
    {
        // Each hero gets one report at most. The later branches can use hero and partner only
        // because the first one has ruled out that either is missing.
        for (var id = FirstHero; id <= LastHero; id++)
            if (table.GetPCInfo(id) is not { } hero || table.GetPCInfo(id + ToPartner) is not { } partner)
                report.Add($"heroes are {FirstHero} to {LastHero}, and their partners {ToPartner} more: {id} lacks one");
            else if (hero.m_uChangeTargetID != partner.m_uID || partner.m_uChangeTargetID != id)
                report.Add(hero, $"hero {id} and partner {partner.m_uID} have to name each other in m_uChangeTargetID");
            else if (partner.m_uiChangeGuardianTIDRef == 0)
                report.Add(partner, "a partner needs its guardian in m_uiChangeGuardianTIDRef");
    }

    [ContentRule]
    static void LevelsHaveNoGaps(PCLevelTemplate table, ContentReport report)
    {
        // A wrong count doesn't end the check: the loop below still looks up each level to the
        // table's own maximum, so the gaps are listed as well.
        if (table.GetMaxLv(LevelType.CHARACTER) != CharacterLevels)
            report.Add($"there have to be {CharacterLevels} character levels, not {table.GetMaxLv(LevelType.CHARACTER)}");
        // A hero at the last character level stands on the first master level.
        foreach (var type in new[] { LevelType.CHARACTER, LevelType.MASTER })
            for (var level = 1; level <= Math.Max(1, table.GetMaxLv(type)); level++)
                if (table.GetPCLevelInfo(type, level)?.m_iLevel != level)
                    report.Add($"{type} level {level} is missing");
    }

    [ContentRule]
    static void AttacksTakeTime(SkillTemplate table, ContentReport report)
    {
        // No row refers to this id in a way that this rule could follow, so it is looked up by its
        // constant.
        if (!table.Contains(RagePage))
            report.Add($"skill {RagePage} is missing, the rage of those who chose none");
        foreach (var skill in table.Collection.Values)
            if (skill.m_fSkillMotionSpeed <= 0)
                report.Add(skill, "m_fSkillMotionSpeed has to be above 0, or the skill never ends");
    }

    [ContentRule]
    static void PatternSkillsCanBeTold(PatternSkillTemplate table, ContentReport report)
    {
        // Only the step from one row to the next counts, not the level a group begins with: 1, 2,
        // 4 is reported at the 4, and a group of one row passes.
        foreach (var (id, levels) in table.Collection.Values.GroupBy(skill => skill.m_uGroupID)
            .Select(group => (group.Key, group.ToList())))
            for (var level = 1; level < levels.Count; level++)
                if (levels[level].m_iEnchantLevel != levels[level - 1].m_iEnchantLevel + 1)
                    report.Add(levels[level], $"the levels of rage {id} have to rise one by one");
    }

    [ContentRule]
    static void SpiritsBeginAtTheBottom(PossessionTemplate table, ContentReport report)
    {
        // Zip pairs each row with the one after it, so a skipped, repeated or falling grade fails.
        // There is one report for each spirit, on its first row, wherever the break is.
        foreach (var spirit in table.Collection.Values.GroupBy(row => row.m_uPCTIDRef))
            if (spirit.First().m_eGradeType != GradeType.GRADE_NORMAL
                || spirit.Zip(spirit.Skip(1)).Any(pair => pair.Second.m_eGradeType != pair.First.m_eGradeType + 1))
                report.Add(spirit.First(), "the grades of a spirit stand one after another, from GRADE_NORMAL on");
    }

    [ContentRule]
    static void GuardiansChangeLater(GuardianTemplate table, ContentReport report)
    {
        // Equal levels fail too: 10, 20, 20 is reported. As the second change has to be above 0,
        // the later ones are as well.
        foreach (var guardian in table.Collection.Values)
            if (guardian.m_i2ndChangeEnchant <= 0
                || guardian.m_i3rdChangeEnchant <= guardian.m_i2ndChangeEnchant
                || guardian.m_i4thChangeEnchant <= guardian.m_i3rdChangeEnchant)
                report.Add(guardian, "the levels at which a guardian changes have to rise, above 0");
    }
}
