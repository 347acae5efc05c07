using Rules.Model;
using Rules.Tables;

namespace Rules.Fight;

/// <summary>How hard a skill hits, as a share of the attack, and how many seconds it takes to come back.</summary>
public readonly record struct SkillPower(float Damage, float CoolTime)
{
    /// <param name="growth">The row of the level that a hero has reached in it; 0 for what doesn't grow.</param>
    public static SkillPower Of(SkillInfo row, uint growth = 0)
    {
        if (growth == 0)
            return new(row.m_fDamage, row.m_fCoolTime);
        var levels = VezTemplateManager.SkillGrowth;
        return new(
            row.m_fDamage + levels.FindSkillAddDamage(growth) + levels.FindSkillActiveOptionDamagePer(growth),
            row.m_fCoolTime * (1 - levels.FindSkillActiveOptionCoolTimePer(growth)));
    }

    /// <summary>
    /// What single skills get from sets and unique gear, and a partner's from its cores. It stays with a skill that
    /// transcends.
    /// </summary>
    /// <param name="cores">None for the hero itself.</param>
    public static IEnumerable<(uint Skill, GrowthOption Kind, float Value)> OptionsOf(
        CalculateHeroState stats, IEnumerable<Core>? cores) =>
    [
        .. from option in stats.GetSetUniqueItemOptionList()
           from skill in VezTemplateManager.SkillGrowth.GetTiers(option.m_uSkillTIDRef)
           select (skill, option.m_eSkillGrowthOption, option.m_fSkillGowthValue),
        .. from core in cores ?? []
           from option in core.Options
           let row = VezTemplateManager.ItemCoreOption.FindContext(option.OptionId)
           where row != null
           from skill in VezTemplateManager.SkillGrowth.GetTiers(row.m_uOptionSkillTIDRef)
           select (skill, row.m_eOption, core.GetOptionValue(option, true) / 100),
    ];

    public SkillPower With(GrowthOption kind, float value) => kind switch
    {
        GrowthOption.DMG_UP_PER => this with { Damage = Damage + value },
        GrowthOption.DMG_DOWN_PER => this with { Damage = Math.Max(0, Damage - value) },
        GrowthOption.COOLTIME_DOWN_PER => this with { CoolTime = CoolTime - CoolTime * value },
        GrowthOption.COOLTIME_UP_PER => this with { CoolTime = CoolTime + CoolTime * value },
        _ => this,
    };
}
