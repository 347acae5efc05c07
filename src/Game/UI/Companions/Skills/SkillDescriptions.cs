using Engine.Core;
using Engine.UI;
using Game.App;
using Game.Model;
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
        (m_name.Value, m_desc.Value, m_level.Value) = (entity.Name, entity.Desc, LevelText(entity.Level, entity is ActiveSkill { IsTranscended: true }));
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

    /// <param name="id">Without such a row it is hidden.</param>
    public void SetInfo(uint? id)
    {
        var row = VezTemplateManager.ActiveOption.Collection.GetValueOrDefault(id ?? 0);
        GameObject.SetActive(row != null);
        if (row == null)
            return;
        DescModule.SetIcon(m_icon, "UI/SkillIcon/" + row.m_szSkillIcon, row.m_iLevel > 0);
        m_name.Value = $"{TemplateExtension.GetText(row.m_uNameStringTIDRef)}  ({row.m_iLevel}/{row.m_iLevelMax})";
        m_desc1.Value = row.m_iLevel == row.m_iLevelMax ? "" : TemplateExtension.GetTextFormat(NextAt, row.m_iNextLevel);
        m_desc2.SetTextFormat(row.m_uDescStringTIDRef, DescModule.Percent(row.m_fOptionValue));
    }
}

/// <summary>What a skill does now, and at its next level. After the last one, that is the first of its next tier.</summary>
public sealed class LevelUpDiagramModule : Component
{
    [Content] Text m_levelBefore, m_valueBefore, m_levelAfter, m_valueAfter;

    /// <summary>The damage of a hit. One that doesn't grow hides this.</summary>
    public void SetInfo(ActiveSkill entity)
    {
        GameObject.SetActive(entity.GrowthInfo != null);
        if (entity.GrowthInfo is not { } now)
            return;
        var (table, ofGear) = (VezTemplateManager.SkillGrowth, entity.GetGrowthOptionValue(VezDataManager.Hero, GrowthOption.DMG_UP_PER));
        var tier = entity.IsOpened ? entity.NextTier : null;
        var next = tier != null ? table.GetFirstLevel(tier.m_uID)! : entity.IsOpened ? table.FindNextLevelInfo(now.m_uID)! : now;
        var (before, after) = (entity.IsOpened ? Damage(entity.Context, now) : 0, Damage(tier ?? entity.Context, next));
        var isTranscended = entity.IsTranscended;
        Fill(DescModule.LevelText(entity.Level, isTranscended), $"{before}%", DescModule.LevelText(next.m_iSkillLv, isTranscended || tier != null), before > 0 && after > before ? $"{after}% (+{after - before}%)" : $"{after}%");

        float Damage(SkillInfo skill, SkillGrowthInfo level) =>
            MathF.Round((skill.m_fDamage + level.m_fAddDamage + table.FindSkillActiveOptionDamagePer(level.m_uID) + ofGear) * 100);
    }

    public void SetInfo(PassiveSkill entity)
    {
        if (VezTemplateManager.PassiveSkill.FindNextLevelInfo(entity.TemplateId) is { } next)
            Fill(CommonUtil.LevelText(entity.Level), Value(entity.OptionValue), CommonUtil.LevelText(next.m_iSkillLv), Value(next.m_fOptionValue));

        string Value(float value) => entity.Context.m_eOption is OptionType.CRI_RATE_UP_PER or OptionType.CRI_RATE_DOWN_PER
            or OptionType.PNT_UP_PER or OptionType.PNT_DOWN_PER or OptionType.CRI_RATE_RES_UP_PER or OptionType.CRI_RATE_RES_DOWN_PER
            or OptionType.PNT_RES_UP_PER or OptionType.PNT_RES_DOWN_PER or OptionType.ATK_UP_FIX or OptionType.DEF_UP_FIX or OptionType.MAX_HP_UP_FIX
            ? $"{value:N0}" : $"{value * 100:N1}%";
    }

    void Fill(string level, string value, string nextLevel, string nextValue) =>
        (m_levelBefore.Value, m_valueBefore.Value, m_levelAfter.Value, m_valueAfter.Value) = (level, value, nextLevel, nextValue);
}
