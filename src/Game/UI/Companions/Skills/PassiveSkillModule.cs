using Engine.Core;
using Engine.UI;
using Rules.Model;
using Rules.Tables;
using static Rules.Model.SkillData;

namespace Game.UI.Companions;

/// <summary>What always helps in attack or in defence: a row for each tier, a column for each slot.</summary>
public sealed class PassiveSkillModule : SkillTreeModule<PassiveSkill>
{
    const uint AtTheTop = 213000212, FromMasterLevel = 120000003, AfterTheOneAbove = 207079002;

    [Content] Text m_txtNextLevel;

    protected override void SetSlotItems()
    {
        var skills = MyHero.AllPassiveSkills.Where(skill => skill.TabType == m_skillPanelType)
            .OrderBy(skill => (skill.PassiveSubType, skill.SlotIndex)).ToList();
        foreach (var (i, slot) in m_listSlotItem.Index())
            slot.SetInfo(skills.ElementAtOrDefault(i), skills.ElementAtOrDefault(i)?.PassiveSubType != PassiveSubType.MASTER2);
    }

    protected override void ShowSkillDetail(PassiveSkill skill)
    {
        m_levelDiagModule.SetInfo(skill);
        m_buttonEnhance.SetPrice(MoneyType.GOLD, skill.ConsumeGold);
        m_buttonEnhance.SetInteractable(PassiveSkillItem.IsReady(skill), false);
        SetLevelLimitText(skill);
    }

    void SetLevelLimitText(PassiveSkill skill) =>
        m_txtNextLevel.Value = PassiveSkillItem.IsReady(skill) ? "" : GetLevelLimitText(skill);

    /// <summary>Why it can't be raised.</summary>
    static string GetLevelLimitText(PassiveSkill skill)
    {
        if (skill.Level >= skill.LevelMax)
            return TemplateExtension.GetText(AtTheTop);
        if (skill.PassiveSubType == PassiveSubType.BASE)
            return TemplateExtension.GetTextFormat(Texts.FromHeroLevel, skill.Level + 1);
        if (skill.IsOpened)
        {
            var next = Tables.PassiveSkill.FindNextLevelInfo(skill.TemplateId)!;
            return TemplateExtension.GetTextFormat(FromMasterLevel, next.m_iMasterLevel);
        }
        return MyHero.HeroMasterLevel < skill.LearnMasterLv
            ? TemplateExtension.GetTextFormat(FromMasterLevel, skill.LearnMasterLv)
            : TemplateExtension.GetText(AfterTheOneAbove);
    }

    public void OnUIClickEnhance()
    {
        var skill = CurrentEntity;
        if (!IsShortOf(MoneyType.GOLD, MyHero.gold, skill.ConsumeGold))
            Web?.ReqSkillUpgrade((int)skill.OwnerType, (int)skill.SkillType, skill.ServerIdx, (int)skill.PassiveSubType);
    }
}

public sealed class PassiveSkillItem : BaseSkillItem
{
    const uint MasterLevel = 200020142;

    PassiveSkill Skill => (PassiveSkill)Entity!;

    protected override bool CanGrow => IsReady(Skill) && MyHero.gold >= Skill.ConsumeGold;

    protected override string? LevelLimit => !Skill.IsOpened && MyHero.HeroMasterLevel < Skill.LearnMasterLv
        ? TemplateExtension.GetTextFormat(MasterLevel, Skill.LearnMasterLv)
        : null;

    /// <summary>Whether all but the gold is there for a skill's next level.</summary>
    public static bool IsReady(PassiveSkill skill) =>
        skill.GetSkillGrowthState(MyHero, MyHero.level, MyHero.HeroMasterLevel) == GrowthState.Acquirable;
}
