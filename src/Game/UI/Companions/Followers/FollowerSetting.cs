using Engine.UI;
using Game.Model;
using Game.UI.Framework;
using Game.UI.Inventory;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Companions;

/// <summary>How the values of followers are written.</summary>
public static class FollowerSetting
{
    public static int GetSoulStones(FollowerData follower) =>
        MyHero.GetSoulStoneCount(follower.FollowerInfo.m_uSoulStoneTIDRef);

    /// <summary>Soul stones for its next step: being called, or promoted. 0 at the last grade.</summary>
    public static int GetNeed(FollowerData follower)
    {
        if (!follower.IsSommon)
            return follower.FollowerInfo.m_iSummonSoulStone;
        return follower.Grade < GradeType.GRADE_ANCIENT ? follower.PromotionInfo?.m_iPromotionSoulStone ?? 0 : 0;
    }

    public static void SetSoulStoneCount(FollowerData follower, Text count, Slider bar)
    {
        var held = GetSoulStones(follower);
        var need = GetNeed(follower);
        count.Value = need == 0 ? $"{held}/Max" : $"{held}/{need}";
        bar.Value = need == 0 ? 1 : Math.Min(1, held / (float)need);
    }

    /// <summary>What is held of what a promotion takes; or what it will leave of what the one after it takes.</summary>
    public static void SetSoulStone(FollowerData follower, Text label, bool isPromotion)
    {
        var (held, grade) = isPromotion
            ? (GetSoulStones(follower) - GetNeed(follower), follower.Grade + 1)
            : (GetSoulStones(follower), follower.Grade);
        label.Value = grade < GradeType.GRADE_ANCIENT && follower.FollowerInfo.GetPromotionInfo(grade) is { } next
            ? CommonUtil.GetNeedText(held, next.m_iPromotionSoulStone)
            : $"{held} / Max";
    }

    public static void SetMainBuff(FollowerBuffInfo row, Image icon, Text? label)
    {
        CommonUtil.SetIcon(row.m_szOptionIcon, icon);
        label.SetText(GetMainBuffText(row));
    }

    /// <summary>The icon's parent holds the line, and is hidden for a follower without a skill.</summary>
    public static void SetSubBuff(FollowerBuffInfo row, Image icon, Text? label)
    {
        icon.Transform.Parent!.GameObject.SetActive(row.m_uSkillTIDRef != 0);
        if (row.m_uSkillTIDRef == 0)
            return;
        CommonUtil.SetIcon(row.m_szTermsOptionIcon, icon);
        label.SetText(GetSubBuffText(row));
    }

    public static string GetMainBuffText(FollowerBuffInfo row) => TemplateExtension.GetTextFormat(
        row.m_uOptionStringTIDRef, OptionUtil.GetOptionStringAndValue(row.m_eOption, row.m_fValue));

    static string GetSubBuffText(FollowerBuffInfo row)
    {
        var skill = Tables.Skill.FindContext(row.m_uSkillTIDRef);
        return TemplateExtension.GetTextFormat(row.m_uConditionStringTIDRef, skill == null ? 0 : GetValue(skill));
    }

    /// <summary>What a skill's condition is worth, or else its damage; shares in percent.</summary>
    static float GetValue(SkillInfo skill)
    {
        if (!Tables.Condition.Collection.TryGetValue(skill.m_uConditionTIDRef, out var condition))
            return MathF.Round(skill.m_fDamage * 100, 2);
        return OptionUtil.IsInPoints(condition.m_eCondition)
            ? condition.m_fValue
            : MathF.Round(condition.m_fValue * 100, 2);
    }
}
