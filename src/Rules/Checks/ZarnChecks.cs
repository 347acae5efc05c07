using Rules.Model;
using Rules.Tables;

namespace Rules.Checks;

/// <summary>What a stage of Zarn needs of the tables to come to its end.</summary>
static class ZarnChecks
{
    static MonsterType? TypeOf(uint monster) =>
        VezTemplateManager.Monster.Collection.GetValueOrDefault(monster)?.m_eMonsterType;

    /// <summary>Whether there are monsters in a group, and all of such a type.</summary>
    static bool AreAll(uint group, Func<MonsterType?, bool> fits) =>
        VezTemplateManager.ZarnMonster.GetMonsterInfoList(group) is [_, ..] rows
        && rows.TrueForAll(row => fits(TypeOf(row.m_uMonsterResourceTIDRef)));

    static bool IsBoss(MonsterType? type) => type == MonsterType.BOSS_MONSTER;

    static bool IsOfAPhase(MonsterType? type) =>
        type is MonsterType.NORMAL_MONSTER or MonsterType.ELITE_MONSTER or MonsterType.CHAMPION_MONSTER;

    [ContentRule]
    static void EachPhaseHasMonsters(ZarnSpawnTemplate table, ContentReport report)
    {
        foreach (var spawn in table.Collection.Values)
        {
            var phases = spawn.PhasesPerGate().Sum();
            var groups = spawn.PhaseGroups();
            if (phases != groups.Count)
                report.Add(spawn, $"{phases} phases need as many groups of monsters, not {groups.Count}");
            foreach (var group in groups)
                if (!AreAll(group, IsOfAPhase))
                    report.Add(spawn, $"group {group} needs monsters, and only ordinary ones, elites and champions");
            if (!AreAll(spawn.m_uBossZarnMonsterTGIDRef, IsBoss))
                report.Add(spawn, $"group {spawn.m_uBossZarnMonsterTGIDRef} needs bosses, and nobody else");
        }
    }

    [ContentRule]
    static void EachThemeHasItsBosses(ZarnMonsterTemplate table, ContentReport report)
    {
        for (var theme = ThemeMapType.THEME_MAP_DESERT; theme <= ThemeMapType.THEME_MAP_LIGHT; theme++)
            if (!AreAll(ZarnRules.WardenGroup(theme), IsBoss))
                report.Add($"the bosses of {theme} are missing, group {ZarnRules.WardenGroup(theme)}");
    }

    [ContentRule]
    static void EachMapCanBeFilled(ZarnMapTemplate table, ContentReport report)
    {
        foreach (var map in table.Collection.Values)
            if (VezTemplateManager.ZarnSpawn.GetSpawnGroupList(map.m_uZarnSpawnTGIDRef).Count == 0)
                report.Add(map, $"ZarnSpawn has no row of group {map.m_uZarnSpawnTGIDRef}");
    }

    [ContentRule]
    static void OnlySpecialMonstersCarryRewards(SpecialMonsterTemplate table, ContentReport report)
    {
        foreach (var row in table.Collection.Values)
            if (TypeOf(row.m_uMonsterResourceTIDRef) != MonsterType.SPECIAL_MONSTER)
                report.Add(row, $"monster {row.m_uMonsterResourceTIDRef} is no SPECIAL_MONSTER: it never gives what it carries");
    }
}
