/*
 * Finds the stages of the Zarn dungeons and what belongs to them: gimmicks, maps, spawns,
 * monsters, rewards and boxes. A stage is named by category, level, mode and its number in
 * m_iLevel, and the rest hangs on group ids. Two methods draw one row of a group by weight,
 * measured against Odds.Certain, and differ when the weights fall short: one gives null, the other
 * throws. The draws use Random.Shared, so the same call can give different rows.
 */
using Rules.Failures;

namespace Rules.Tables;

public static partial class TemplateExtension
{
    /// <summary>For each dungeon, the stage that opens first.</summary>
    public static List<ZarnInfo> GetZarnCategoryInfo(this ZarnTemplate template)
    {
        // The dungeons come out in the order in which the table first names them. Replacing a
        // stage by one that opens earlier doesn't move its dungeon.
        var first = new OrderedDictionary<ZarnCategory, ZarnInfo>();
        foreach (var stage in template.Collection.Values)
            if (!first.TryGetValue(stage.m_eZarnCategory, out var kept)
                || stage.m_uOpenScenarioTIDRef < kept.m_uOpenScenarioTIDRef)
                first[stage.m_eZarnCategory] = stage;
        return [.. first.Values];
    }

    /// <summary>The first stage of a difficulty. Throws if there is none.</summary>
    public static ZarnInfo GetZarnLevelInfo(this ZarnTemplate template, ZarnCategory category, ZarnLevel level, ModeType mode) =>
        template.GetZarnStages(category, level, mode).FirstOrDefault()
        ?? throw new ClientException.StageInfoNotFound(category, level, ModeType.ZARN_HELL, 1);

    /// <summary>
    /// Gives null for a stage that there isn't, where GetZarnLevelInfo throws. The number of the
    /// stage is compared with m_iLevel, while level is the difficulty.
    /// </summary>
    public static ZarnInfo? GetZarnInfo(this ZarnTemplate template, ZarnCategory category, ZarnLevel level, ModeType mode, int stage) =>
        template.Collection.Values.FirstOrDefault(z =>
            z.m_eZarnCategory == category && z.m_eZarnLevel == level && z.m_eModeType == mode && z.m_iLevel == stage);

    /// <summary>All stages of a difficulty, in their order.</summary>
    public static List<ZarnInfo> GetZarnStages(this ZarnTemplate template, ZarnCategory category, ZarnLevel level, ModeType mode) =>
    [
        .. from stage in template.Collection.Values
           where stage.m_eZarnCategory == category && stage.m_eZarnLevel == level && stage.m_eModeType == mode
           orderby stage.m_iLevel
           select stage,
    ];

    public static bool IsHellMode(this ZarnTemplate template, uint stageID) =>
        template.Collection.TryGetValue(stageID, out var stage) && stage.m_eModeType == ModeType.ZARN_HELL;

    /// <summary>One of the group by chance; none when their chances leave something over.</summary>
    public static ZarnGimmickInfo? GetZarnGimmickID(this ZarnGimmickTemplate template, uint groupID)
    {
        // Draws from 1 to Odds.Certain; the + 1 is there because Next leaves out its upper bound.
        // Each row of the group takes its chance off until nothing is left. With chances of 30 and
        // 20, draws 1 to 30 take the first row, 31 to 50 the second, and higher ones none. A
        // chance of 0 is never drawn, since left is still at least 1.
        var left = Random.Shared.Next(1, Odds.Certain + 1);
        foreach (var gimmick in template.Collection.Values)
            if (gimmick.m_uGimmickGroupID == groupID && (left -= gimmick.m_iGroupChanceCheck) <= 0)
                return gimmick;
        return null;
    }

    /// <summary>Any of the maps that the story has come to.</summary>
    public static ZarnMapInfo? GetRandomZarnMap(this ZarnMapTemplate template, uint scenarioID)
    {
        // Compares ids as numbers, so story ids must rise as the story goes on.
        var open = template.Collection.Values.Where(map => map.m_uScenarioTIDRef <= scenarioID).ToList();
        // An empty list must be caught first, because Next(0) gives 0 and there would be no
        // element to read.
        return open.Count == 0 ? null : open[Random.Shared.Next(open.Count)];
    }

    public static List<ZarnSpawnInfo> GetSpawnGroupList(this ZarnSpawnTemplate template, uint groupID) =>
        [.. template.Collection.Values.Where(spawn => spawn.m_uGroupID == groupID)];

    /// <summary>
    /// Group 0 means no monsters, and gives an empty list without looking at the table.
    /// </summary>
    public static List<ZarnMonsterInfo> GetMonsterInfoList(this ZarnMonsterTemplate template, uint groupID) =>
        groupID == 0 ? [] : [.. template.Collection.Values.Where(monster => monster.m_uGroupID == groupID)];

    /// <summary>One of the group by chance. Throws when their chances leave something over.</summary>
    public static SpecialMonsterInfo GetRandomSpecialMonster(this SpecialMonsterTemplate template, uint groupID)
    {
        // Draws from 0 to Odds.Certain - 1, so the test below is < 0, where GetZarnGimmickID
        // starts at 1 and tests <= 0. Chances of 30 and 20 take draws 0 to 29 and 30 to 49.
        // Changing only the range or only the test would shift the odds.
        var left = Random.Shared.Next(Odds.Certain);
        foreach (var monster in template.Collection.Values)
            if (monster.m_uGroupID == groupID && (left -= monster.m_iGroupChance) < 0)
                return monster;
        // Reached when the chances of the group add up to less than the draw, or when the group
        // has no rows at all.
        throw new ClientException.WrongChanceValue(eTemplateType.eSpecialMonster, groupID);
    }

    /// <summary>What a stage may give, for its overview.</summary>
    public static List<RewardInfoInfo> GetRewardInfos(this RewardInfoTemplate template, uint groupID) =>
        [.. template.Collection.Values.Where(reward => reward.m_uGroupID == groupID)];

    /// <summary>
    /// Only passes on to GetRewardInfos, so a change there changes this one too.
    /// </summary>
    public static List<RewardInfoInfo> GetRewardGroup(this RewardInfoTemplate template, uint groupID) =>
        template.GetRewardInfos(groupID);

    public static ZarnStarRewardInfo? GetZarnStarRewardInfo(
        this ZarnStarRewardTemplate template, ZarnCategory category, ZarnLevel level, ModeType mode) =>
        template.Collection.Values.FirstOrDefault(row =>
            row.m_eZarnCategory == category && row.m_eZarnLevel == level && row.m_eModeType == mode);

    public static List<OvrinBoxInfo> GetOvrinBoxInfos(this OvrinBoxTemplate template, OvrinBoxGrade grade) =>
        [.. template.Collection.Values.Where(box => box.m_eGrade == grade)];

    /// <summary>What opens boxes of that grade; 0 if there are none.</summary>
    public static uint GetOvrinBoxUnsealScrollId(this OvrinBoxTemplate template, OvrinBoxGrade grade) =>
        template.Collection.Values.FirstOrDefault(box => box.m_eGrade == grade)?.m_uCommonMateriallTIDRef ?? 0;

    /// <summary>-1 for a level that there isn't.</summary>
    public static int GetMaxStamina(this PCLevelTemplate template, int level, int masterLevel) =>
        template.GetPCLevelInfo(level, masterLevel)?.m_iStamina ?? -1;
}
