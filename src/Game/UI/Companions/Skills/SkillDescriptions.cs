using Engine.Core;
using Engine.UI;
using Game.Model;
using Game.UI.Framework;
using Game.UI.Inventory;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Companions;

/// <summary>What a skill is.</summary>
public sealed class DescModule : Component
{
    const uint Transcended = 207079007;

    [Content] Image m_icon;
    [Content] Text m_name, m_desc, m_level;

    public void SetInfo(ISkillEntity entity)
    {
        SetIcon(m_icon, entity.IconPath, entity.IsOpened);
        m_name.Value = entity.Name;
        m_desc.Value = entity.Desc;
        m_level.Value = LevelText(entity.Level, entity is ActiveSkill { IsTranscended: true });
    }

    /// <summary>Levels begin anew when a skill transcends.</summary>
    public static string LevelText(int level, bool isTranscended) =>
        isTranscended ? TemplateExtension.GetTextFormat(Transcended, level) : CommonUtil.LevelText(level);

    /// <summary>Gray until it is known.</summary>
    public static void SetIcon(Image target, string path, bool isKnown)
    {
        CommonUtil.SetIcon(path, target);
        target.Gray = isKnown ? 0 : 1;
    }

    /// <summary>A share in hundredths, without the dust of its fraction.</summary>
    public static float Percent(float share) => MathF.Round(share * 100, 1);
}

/// <summary>One of the two things that grow along with an active skill.</summary>
public sealed class OptionDescModule : Component
{
    const uint NextAt = 102000004;

    [Content] Image m_icon;
    [Content] Text m_name, m_desc1, m_desc2;

    /// <param name="row">Without one it is hidden.</param>
    public void SetInfo(ActiveOptionInfo? row)
    {
        GameObject.SetActive(row != null);
        if (row == null)
            return;
        DescModule.SetIcon(m_icon, "UI/SkillIcon/" + row.m_szSkillIcon, row.m_iLevel > 0);
        m_name.Value = $"{TemplateExtension.GetText(row.m_uNameStringTIDRef)}  ({row.m_iLevel}/{row.m_iLevelMax})";
        m_desc1.Value = row.m_iLevel == row.m_iLevelMax
            ? ""
            : TemplateExtension.GetTextFormat(NextAt, row.m_iNextLevel);
        m_desc2.SetTextFormat(row.m_uDescStringTIDRef, DescModule.Percent(row.m_fOptionValue));
    }
}

/// <summary>What a skill does now, and at its next level.</summary>
public sealed class LevelUpDiagramModule : Component
{
    [Content] Text m_levelBefore, m_valueBefore, m_levelAfter, m_valueAfter;

    /// <summary>The damage of a hit. A skill that doesn't grow hides this.</summary>
    public void SetInfo(ActiveSkill entity)
    {
        GameObject.SetActive(entity.GrowthInfo != null);
        if (entity.GrowthInfo is not { } now)
            return;
        var table = Tables.SkillGrowth;
        var skill = entity.Context;
        var option = entity.Option1Info?.m_fOptionValue ?? 0;
        var level = DescModule.LevelText(entity.Level, entity.IsTranscended);
        if (!entity.IsOpened)
        {
            Fill(level, "0%", DescModule.LevelText(now.m_iSkillLv, entity.IsTranscended), Damage(entity, skill, now, option));
            return;
        }
        var next = table.FindNextLevelInfo(now.m_uID)!;
        Fill(level, Damage(entity, skill, now, option), DescModule.LevelText(next.m_iSkillLv, entity.IsTranscended),
            Damage(entity, skill, next, table.FindSkillActiveOptionDamagePer(next.m_uID)));
    }

    /// <summary>The damage of a hit once a skill has transcended to a tier.</summary>
    public static string DamageAfter(ActiveSkill entity, SkillInfo tier)
    {
        var table = Tables.SkillGrowth;
        return table.GetFirstLevel(tier.m_uID) is { } first
            ? Damage(entity, tier, first, table.FindSkillActiveOptionDamagePer(first.m_uID))
            : "";
    }

    /// <summary>As in "135% (+15%)": all of it, and what the option and gear give.</summary>
    static string Damage(ActiveSkill entity, SkillInfo skill, SkillGrowthInfo level, float option)
    {
        var extra = option + entity.GetGrowthOptionValue(MyHero, GrowthOption.DMG_UP_PER);
        var whole = MathF.Round((skill.m_fDamage + level.m_fAddDamage + extra) * 100);
        var ofThat = MathF.Round(extra * 100);
        return ofThat >= 1 ? $"{whole}% (+{ofThat}%)" : $"{whole}%";
    }

    public void SetInfo(PassiveSkill entity)
    {
        var option = entity.Context.m_eOption;
        if (Tables.PassiveSkill.FindNextLevelInfo(entity.TemplateId) is { } next)
            Fill(CommonUtil.LevelText(entity.Level), OptionUtil.GetOptionStringAndValue(option, entity.OptionValue),
                CommonUtil.LevelText(next.m_iSkillLv), OptionUtil.GetOptionStringAndValue(option, next.m_fOptionValue));
    }

    void Fill(string level, string value, string nextLevel, string nextValue)
    {
        m_levelBefore.Value = level;
        m_valueBefore.Value = value;
        m_levelAfter.Value = nextLevel;
        m_valueAfter.Value = nextValue;
    }
}
