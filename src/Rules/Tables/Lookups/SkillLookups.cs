/*
 * Answers questions about conditions, skills, skill growth and rage skills by reading the tables'
 * Collection, which is keyed by id. Growth rows tie it together: a growth id leads to its skill
 * through m_uSkillTIDRef, to the next tier through m_uNextSkillTIDRef, and to its active options
 * in a table of their own. Some methods go on from the table they are called on to others of
 * VezTemplateManager, so those must be loaded too. An id without a row gives a neutral answer such
 * as "", 0 or null, and in some methods a log entry as well.
 */
using Rules.Fight;

namespace Rules.Tables;

public static partial class TemplateExtension
{
    /// <summary>
    /// Stands in only when the skill has no row; a row whose cool time is 0 still gives 0.
    /// </summary>
    const float UnknownCoolTime = 30;

    public static bool IsBuffCondition(this ConditionTemplate template, uint conditionID)
    {
        if (template.Collection.TryGetValue(conditionID, out var condition))
            return condition.m_eUse is UseType.BUFF or UseType.DOT_BUFF;
        // Id 0 counts as "no condition" and gives false quietly; only other unknown ids are
        // logged.
        if (conditionID != 0)
            VezLogManager.Warning("Check ConditionTemplate ConditionID {0} ", conditionID);
        return false;
    }

    /// <summary>The last condition of that kind, or an empty one.</summary>
    public static ConditionInfo GetTypeInfo(this ConditionTemplate template, ConditionType type) =>
        template.Collection.Values.LastOrDefault(condition => condition.m_eCondition == type) ?? new();

    public static string GetSkillIcon(this SkillTemplate template, uint skillID) =>
        template.Collection.GetValueOrDefault(skillID)?.m_szSkillIcon ?? "";

    /// <summary>
    /// eMax tells the caller that there is no such skill; otherwise the number in the row is cast
    /// as it stands.
    /// </summary>
    public static eSkillTargetType GetSkillTargetType(this SkillTemplate template, uint skillID) =>
        template.Collection.TryGetValue(skillID, out var skill)
            ? (eSkillTargetType)skill.m_iTargetType
            : eSkillTargetType.eMax;

    public static float GetCoolTime(this SkillTemplate template, uint skillID) =>
        template.Collection.GetValueOrDefault(skillID)?.m_fCoolTime ?? UnknownCoolTime;

    /// <summary>
    /// The answer hangs only on whether the row exists: 1 for a known skill, 0 for an unknown one.
    /// </summary>
    public static int GetMaxStack(this SkillTemplate template, uint skillID) =>
        template.Collection.ContainsKey(skillID) ? 1 : 0;

    /// <summary>The skill that a row of skill growth belongs to.</summary>
    public static SkillInfo? FindSkillInfoByGrowthID(this SkillTemplate template, uint growthID) =>
        VezTemplateManager.SkillGrowth.FindContext(growthID) is { } growth
            ? template.FindContext(growth.m_uSkillTIDRef, true)
            : null;

    /// <summary>
    /// Reads the growth table alone and gives just the id, where FindSkillInfoByGrowthID goes on to
    /// the skill's row. An unknown growth id is logged as an error and gives 0.
    /// </summary>
    public static uint FindSkillTID(this SkillGrowthTemplate template, uint growthID)
    {
        if (template.Collection.TryGetValue(growthID, out var growth))
            return growth.m_uSkillTIDRef;
        VezLogManager.Error("Invalid SkillGrowth uid : {0}", growthID);
        return 0;
    }

    /// <summary>None for a skill that doesn't grow.</summary>
    public static SkillGrowthInfo? GetFirstLevel(this SkillGrowthTemplate template, uint skillID) =>
        template.Collection.Values.FirstOrDefault(level => level.m_uSkillTIDRef == skillID);

    /// <summary>The skill, and what it becomes when it transcends.</summary>
    public static IEnumerable<uint> GetTiers(this SkillGrowthTemplate template, uint skillID)
    {
        // Lazy walk from tier to tier. If a row of skill 10 names 20 as next and no row of 20
        // names another, it yields 10, then 20. Id 0 yields nothing, and a skill without growth
        // yields just itself. The walk ends only at a tier without a next one, so the rows must
        // not lead back to an earlier tier.
        for (var tier = skillID; tier != 0; tier = NextTier(tier))
            yield return tier;

        // Rows whose next skill is 0 are skipped, so it is enough that one level of the tier names
        // the next. Each step scans the growth table from its start.
        uint NextTier(uint tier) => template.Collection.Values
            .FirstOrDefault(level => level.m_uSkillTIDRef == tier && level.m_uNextSkillTIDRef != 0)?.m_uNextSkillTIDRef ?? 0;
    }

    public static float FindSkillAddDamage(this SkillGrowthTemplate template, uint growthID) =>
        template.Collection.GetValueOrDefault(growthID)?.m_fAddDamage ?? 0;

    public static float FindSkillActiveOptionDamagePer(this SkillGrowthTemplate template, uint growthID) =>
        ValueOfOption(template.Collection.GetValueOrDefault(growthID)?.m_uActiveOptionTIDRef1);

    public static float FindSkillActiveOptionCoolTimePer(this SkillGrowthTemplate template, uint growthID) =>
        ValueOfOption(template.Collection.GetValueOrDefault(growthID)?.m_uActiveOptionTIDRef2);

    /// <summary>
    /// A missing growth row arrives here as null and is looked up as id 0. Without an option row
    /// the result is 0.
    /// </summary>
    static float ValueOfOption(uint? optionID) =>
        VezTemplateManager.ActiveOption.Collection.GetValueOrDefault(optionID ?? 0)?.m_fOptionValue ?? 0;

    /// <summary>The next level of a skill; at the top, the same one. The levels have ids in a row.</summary>
    public static SkillGrowthInfo? FindNextLevelInfo(this SkillGrowthTemplate template, uint growthID) =>
        NextLevel(template, growthID, (row, next) =>
            next.m_uSkillTIDRef == row.m_uSkillTIDRef && next.m_iSkillLv == row.m_iSkillLv + 1);

    /// <summary>The next level of a passive skill; at the top, the same one.</summary>
    public static PassiveSkillInfo? FindNextLevelInfo(this PassiveSkillTemplate template, uint passiveID) =>
        NextLevel(template, passiveID, (row, next) => next.m_iSkillLv == row.m_iSkillLv + 1);

    /// <summary>
    /// Tries id + 1 and lets follows decide whether that row really continues this one. With levels
    /// 1 to 3 under ids 101 to 103, 101 gives 102, but 103 gives itself, because 104 is missing or
    /// starts something else. Callers can thus tell the top level by getting the same row back;
    /// null means that the id itself is unknown.
    /// </summary>
    static T? NextLevel<T>(BaseStandardTemplate<T> template, uint id, Func<T, T, bool> follows)
        where T : BaseStandardContext, new()
    {
        if (!template.Collection.TryGetValue(id, out var row))
        {
            VezLogManager.Error("Invalid uid : {0}", id);
            return null;
        }
        return template.Collection.TryGetValue(id + 1, out var next) && follows(row, next) ? next : row;
    }

    /// <summary>The words for what an item does to a skill: {0} is the skill, {1} how much.</summary>
    public static string FindSkillOption(uint stringTID, uint skillID, float value, GrowthOption option)
    {
        var name = GetText(VezTemplateManager.Skill.FindContext(skillID)?.m_uNameStringTIDRef ?? 0);
        // Options whose name ends in _FIX are plain amounts and shown as they are. The others are
        // shares, shown as percent: 0.125 becomes 12.5.
        var isShare = !option.ToString().EndsWith("_FIX", StringComparison.Ordinal);
        return GetTextFormat(stringTID, name, isShare ? MathF.Round(value * 100, 3) : value);
    }

    /// <summary>Every rage skill once, as it is before it was enchanted.</summary>
    public static List<PatternSkillInfo> AllPatternSkillType(this PatternSkillTemplate template) =>
        [.. template.Collection.Values.Where(skill => skill.m_iEnchantLevel == 0)];

    /// <summary>
    /// The level doesn't search for another row; it only confirms that the row of this id has it,
    /// and otherwise the result is null.
    /// </summary>
    public static PatternSkillInfo? GetPatternSkillInfo(this PatternSkillTemplate template, uint skillID, int enchantLevel) =>
        template.Collection.TryGetValue(skillID, out var skill) && skill.m_iEnchantLevel == enchantLevel ? skill : null;
}
