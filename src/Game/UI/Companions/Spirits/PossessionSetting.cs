using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Companions;

/// <summary>How the values of spirits are written.</summary>
public static class PossessionSetting
{
    const uint Grade = 207020017, Asleep = 222000024, Step = 222000025;
    const uint Lasts = 214090011, Seconds = 222000023;

    /// <summary>The three skills of a spirit, each with the grade that opens it.</summary>
    static (uint Skill, GradeType Grade)[] GetSkills(PossessionInfo row)
    {
        var skills = Tables.PC.GetPCInfo(row.m_uPCTIDRef)?.m_dicSkillTID ?? [];
        return
        [
            (skills.GetValueOrDefault(PCSkillSet.SKILL1_BASIC), row.m_e1stSkillGrade),
            (skills.GetValueOrDefault(PCSkillSet.SKILL2_BASIC), row.m_e2ndSkillGrade),
            (skills.GetValueOrDefault(PCSkillSet.UNIQUE_BASIC), row.m_e3rdSkillGrade),
        ];
    }

    /// <summary>Shows the skills of a spirit. Those that it can't use yet are locked.</summary>
    public static void SetSkills(PossessionData spirit, List<SkillToolTipUI> icons)
    {
        foreach (var (icon, (skill, grade)) in icons.Zip(GetSkills(spirit.PossessionInfo)))
            icon.SetInfo(skill, spirit.IsSommon && spirit.Grade >= (int)grade);
    }

    /// <summary>The skill that comes with the grade of that row; hidden if none does.</summary>
    public static void SetPromotionSkill(PossessionInfo row, SkillToolTipUI icon) =>
        icon.SetInfo(GetSkills(row).FirstOrDefault(skill => skill.Grade == row.m_eGradeType).Skill, true);

    /// <summary>The row of a spirit, so many grades higher than it is; none beyond the last.</summary>
    public static PossessionInfo? GetRow(PossessionData spirit, int addGrade) =>
        Tables.PossessionBase.GetPossessionInfoThroughPCID(spirit.PcId, (GradeType)spirit.Grade + addGrade);

    /// <summary>How long the hero keeps its form.</summary>
    public static string GetHoldingTime(PossessionInfo row, PossessionAwakeInfo? awakening) =>
        TemplateExtension.GetTextFormat(Seconds, (int)row.m_fTime + (int)(awakening?.m_fIncreaseTime ?? 0));

    /// <summary>It comes on top of what the spirit has. Tables write shares either as a part of 1 or of 100.</summary>
    public static string GetAwakeOptionValue(PossessionAwakeInfo? row) => row switch
    {
        null => "0",
        {
            m_eAwakeOption: StatusType.CriticalDmgPer or StatusType.AttackSpeed or StatusType.ResistCriticalDmgPer or StatusType.NormalAttackMinusDmg
                or StatusType.SkillAttackMinusDmg or StatusType.TotalMinusDmg or StatusType.StunTimeShorten,
            m_fAwakeOptionValue: var value,
        } => $"+{(value < 1 ? value * 100 : value):0.#}%",
        _ => $"+{row.m_fAwakeOptionValue:#,0.###}",
    };

    /// <param name="before">None for a spirit that has just come.</param>
    public static void ShowPromotion(List<ChangeLine> lines, PossessionInfo? before, PossessionInfo after) => ChangeLine.Fill(lines,
        (Texts.Attack, $"{before?.m_iAttack:n0}", $"{after.m_iAttack:n0}"),
        (Texts.Defense, $"{before?.m_iDefence:n0}", $"{after.m_iDefence:n0}"),
        (Texts.Health, $"{before?.m_iHealth:n0}", $"{after.m_iHealth:n0}"),
        (Grade, before == null ? "" : CommonUtil.GetGradeText(before.m_eGradeType), CommonUtil.GetGradeText(after.m_eGradeType)));

    /// <param name="before">None before the first step.</param>
    public static void ShowAwakening(
        List<ChangeLine> lines, PossessionInfo row, PossessionAwakeInfo? before, PossessionAwakeInfo after)
    {
        var stepBefore = TemplateExtension.GetTextFormat(before == null ? Asleep : Step, after.m_iStep - 1);
        ChangeLine.Fill(lines,
            (Texts.Awakening, stepBefore, TemplateExtension.GetTextFormat(Step, after.m_iStep)),
            (Lasts, GetHoldingTime(row, before), GetHoldingTime(row, after)),
            (after.m_uOptionTypeStringTID, GetAwakeOptionValue(before), GetAwakeOptionValue(after)));
    }
}
