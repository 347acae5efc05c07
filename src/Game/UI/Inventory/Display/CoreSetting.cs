using Engine.UI;
using Game.Model;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Inventory;

/// <summary>How a core is shown. Its options are percentages, which grow with its level.</summary>
public static class CoreSetting
{
    const uint FromToPercent = 200020106;

    public static void SetCoreIcon(Core? data, Image? target)
    {
        if (data?.Context is not { } row)
            return;
        target.Show(true);
        CommonUtil.SetIcon(row.m_szIcon, target);
    }

    public static void SetCoreName(Core? data, Text? nameText)
    {
        if (data?.Context is { } row)
            nameText.SetText(row.m_uNameStringTIDRef);
    }

    /// <summary>Cores have no grades of their own; one can be shown for every three levels.</summary>
    public static void SetCoreGrade(Core data, Image? gradeImage, Text? gradeText)
    {
        var grade = (GradeType)Math.Clamp(data.Level / 3, (int)GradeType.GRADE_NORMAL, (int)GradeType.GRADE_ANCIENT);
        if (gradeImage)
            gradeImage.Color = CommonUtil.GetGradeColor(grade);
        gradeText.SetText(CommonUtil.GetGradeText(grade));
    }

    /// <summary>Whether there is a level beyond that of a core.</summary>
    public static bool IsEnchantInfo(Core data) => data.EnchantPrice != 0;

    /// <summary>Whether a core has to wait for the others before it can be strengthened.</summary>
    public static bool IsCoreEnchantLock(Core data) => data.Level >= MyHero.GuardianCoreStat.LevelCap;

    public static float GetCoreOptionValue(Core core, ItemOption option, bool isAddEnchantValue) =>
        core.GetOptionValue(option, isAddEnchantValue);

    /// <summary>What an option will be worth at the next level; at the last one, what it is worth now.</summary>
    public static float GetNextCoreOptionValue(Core core, ItemOption option)
    {
        var growth = GetnextEnchantInfo(core, option) ?? GetEnchantInfo(option, core.Level);
        var value = core.GetOptionValue(option, false);
        return value + value * (growth?.m_fAddOptionValue ?? 0);
    }

    static ItemCoreEnchantInfo? GetnextEnchantInfo(Core data, ItemOption option) =>
        GetEnchantInfo(option, data.Level + 1);

    static ItemCoreEnchantInfo? GetEnchantInfo(ItemOption option, int level) =>
        Tables.ItemCoreOption.FindContext(option.OptionId) is { } row
            ? Tables.ItemCoreEnchant.FindContext(row.m_uCoreEnchantTIDRef + (uint)level)
            : null;

    /// <summary>The path of the letter that a percentage has earned; none without such an option.</summary>
    public static string? GetCoreOptionGrade(uint id, float value)
    {
        if (Tables.ItemCoreOption.FindContext(id) is not { } row)
        {
            VezLogManager.Debug("Not Found OptionInfo of TemplateID {0}", id);
            return null;
        }
        (char Letter, float Least, float Most)[] ranks =
        [
            ('D', row.m_fOption5thMin, row.m_fOption5thMax), ('C', row.m_fOption4thMin, row.m_fOption4thMax),
            ('B', row.m_fOption3rdMin, row.m_fOption3rdMax), ('A', row.m_fOption2ndMin, row.m_fOption2ndMax),
            ('S', row.m_fOption1stMin, row.m_fOption1stMax), ('D', float.MinValue, float.MaxValue),
        ];
        return OptionUtil.GetRankPath(Array.Find(ranks, rank => Within(rank.Least, rank.Most)).Letter);

        bool Within(float least, float most) => value >= least * 100 && value <= most * 100;
    }

    /// <summary>A line for each option.</summary>
    public static List<CoreTextScrollItemModuleData> GetTextModuleData(Core core) =>
        [.. core.Options.Select(option => Describe(core, option))];

    static CoreTextScrollItemModuleData Describe(Core core, ItemOption option)
    {
        var row = Tables.ItemCoreOption.FindContext(option.OptionId, true)!;
        var grown = core.GetOptionValue(option, true);
        var plain = core.GetOptionValue(option, false);
        var skill = Tables.Skill.FindContext(row.m_uOptionSkillTIDRef);
        return new()
        {
            Name = TemplateExtension.GetText(skill?.m_uNameStringTIDRef ?? 0),
            Text = TemplateExtension.GetTextFormat(row.m_uCoreOptionStringTIDRef, $"{grown:0.#}%"),
            OptionColor = row.m_eOption is GrowthOption.DMG_UP_PER or GrowthOption.COOLTIME_DOWN_PER
                ? CommonUtil.Good
                : CommonUtil.Bad,
            tooltipMsg = TemplateExtension.GetTextFormat(FromToPercent,
                CommonUtil.Amount(row.m_fOption5thMin * 100 + grown - plain),
                CommonUtil.Amount(row.m_fOption1stMax * 100 + grown - plain)),
            ImagePath = GetCoreOptionGrade(row.m_uID, plain)!,
        };
    }
}
