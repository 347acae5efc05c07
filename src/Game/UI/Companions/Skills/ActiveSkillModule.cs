using Engine.Core;
using Engine.UI;
using Game.Battle;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;
using static Rules.Model.SkillData;

namespace Game.UI.Companions;

/// <summary>A chain of the hero's skills above the same chain of its partner.</summary>
public sealed class ActiveSkillModule : SkillTreeModule<ActiveSkill>
{
    const int SlotsInRow = 3;
    const uint Learn = 207070012, ReallyLearn = 207070018, DoLearn = 207070019, NotYet = 207070023, InUse = 207070020,
        Use = 207070021, TooFewBooks = 304015, Transcend = 207079001, BeginsAnew = 207079006;

    [Content] OptionDescModule m_optionModule1, m_optionModule2;
    [Content] ExtendedButton m_buttonAcquire, m_buttonTranscendence, m_buttonEquip;
    [Content] Image m_imgPlayer, m_imgPlayerBG, m_imgSpirit, m_imgSpiritBG;
    [Content] Text m_txtNextLevel;

    protected override void SetSlotItems()
    {
        var isEscape = m_skillPanelType == TabType.Escape;
        foreach (var (row, owner) in new[] { CharacterType.HERO, CharacterType.SPIRIT }.Index())
        {
            // Dodge and guard are chosen by the hero for both, so they have a row each.
            var chain = MyHero.ActiveSkillList
                .Where(skill => skill.TabType == m_skillPanelType && (isEscape ? IsEscape(skill, row) : skill.OwnerType == owner))
                .OrderBy(skill => skill.SlotIndex).ToList();
            for (var i = 0; i < SlotsInRow; i++)
                m_listSlotItem[row * SlotsInRow + i].SetInfo(chain.ElementAtOrDefault(i), i + 1 < chain.Count);
        }
        var hero = Tables.PC.GetPCInfo((uint)MyHero.hero_id)!;
        SetImage(m_imgPlayer, m_imgPlayerBG, hero.m_eCharacterConstant);
        SetImage(m_imgSpirit, m_imgSpiritBG, (CharacterConstant)hero.m_uChangeTargetID);

        static bool IsEscape(ActiveSkill skill, int row) =>
            skill.OwnerType == CharacterType.HERO && skill.SkillSetType == PCSkillSet.DODGE + row;

        void SetImage(Image face, Image ground, CharacterConstant who)
        {
            var name = who.ToString();
            face.Show(!isEscape);
            ground.Show(!isEscape);
            ground.Color = HeroColors.Of(who) with { A = 0.47f };
            CommonUtil.SetIcon($"UI/Character/Icon_{name[0]}{name[1..].ToLowerInvariant()}_F", face);
        }
    }

    protected override void ShowSkillDetail(ActiveSkill skill)
    {
        m_levelDiagModule.SetInfo(skill);
        m_optionModule1.SetInfo(skill.GrowthInfo != null ? skill.Option1Info : null);
        m_optionModule2.SetInfo(skill.GrowthInfo != null ? skill.Option2Info : null);
        SetButtonStatus(skill);
    }

    void SetButtonStatus(ActiveSkill skill)
    {
        var state = skill.GetSkillGrowthState(MyHero.level);
        var (button, isUsable) = skill.GrowthInfo == null ? (m_buttonEquip, !skill.IsEquipped) : state switch
        {
            GrowthState.Unusable => (m_buttonAcquire, false),
            GrowthState.Acquirable => (m_buttonAcquire, true),
            GrowthState.Upgradable => (m_buttonEnhance, true),
            GrowthState.Upgraded => (m_buttonTranscendence, false),
            GrowthState.Transcendible => (m_buttonTranscendence, true),
            _ => (m_buttonEnhance, false),
        };
        foreach (var each in new[] { m_buttonAcquire, m_buttonEnhance, m_buttonTranscendence, m_buttonEquip })
            each.SetActive(each == button);
        button.SetInteractable(isUsable, false);
        if (button == m_buttonEnhance || button == m_buttonTranscendence)
            button.SetGrayedOut(!isUsable || MyHero.GetAvailableSkillPoint() < skill.ConsumeSkillPoint); // it still says what is missing
        m_buttonEnhance.SetPrice(MoneyType.SKILL_POINT, skill.ConsumeSkillPoint);
        m_buttonTranscendence.SetPrice(MoneyType.SKILL_POINT, skill.ConsumeSkillPoint);
        m_buttonTranscendence.SetText(skill.NextTier == null ? Texts.TopLevelReached : Transcend);
        m_buttonEquip.SetText(skill.IsEquipped ? InUse : Use);
        m_txtNextLevel.Value = TellNextStep(skill, state);
    }

    static string TellNextStep(ActiveSkill skill, GrowthState state) => state switch
    {
        GrowthState.Transcendible =>
            TemplateExtension.GetTextFormat(BeginsAnew, LevelUpDiagramModule.DamageAfter(skill, skill.NextTier!)),
        GrowthState.Unusable => TemplateExtension.GetTextFormat(Texts.FromHeroLevel, skill.Context.m_iLearnLv),
        GrowthState.Upgraded when skill.NextTier is { } next =>
            TemplateExtension.GetTextFormat(Texts.FromHeroLevel, next.m_iLearnLv),
        _ => "",
    };

    public void OnUIClickAcquire()
    {
        var skill = CurrentEntity;
        if (Tables.Storage.Collection.GetValueOrDefault(skill.LearnMaterialId) is not { } book)
            return;
        MessagePopupExtension.BuyDlg(new PriceMessageDialog
        {
            title = TemplateExtension.GetText(Learn), message = TemplateExtension.GetTextFormat(ReallyLearn, skill.Name),
            confirmText = TemplateExtension.GetText(DoLearn), cancelText = TemplateExtension.GetText(NotYet),
            infos = [new(MoneyType.GOLD, skill.Context.m_iLearnGold), new(book, skill.LearnMaterialNeedNum)],
            confirmAction = () => OnUIClickAcquireConfirm(skill, book),
        });
    }

    static void OnUIClickAcquireConfirm(ActiveSkill skill, StorageInfo book)
    {
        if (CheckSkillAcquire(skill, book))
            Web?.ReqSkillOpen(skill.OwnerType, skill.SkillType, skill.ServerIdx, skill.PassiveSubType);
    }

    static bool CheckSkillAcquire(ActiveSkill skill, StorageInfo book)
    {
        if (Refuse.Gold(skill.Context.m_iLearnGold))
            return false;
        if (MyHero.GetMaterialCount(book.m_uID) >= skill.LearnMaterialNeedNum)
            return true;
        var name = TemplateExtension.GetText(book.m_uNameStringTIDRef);
        MessagePopupExtension.ConfirmDlg(TemplateExtension.GetTextFormat(TooFewBooks, name));
        return false;
    }

    bool CheckSkillEnhance() =>
        !IsShortOf(MoneyType.SKILL_POINT, MyHero.GetAvailableSkillPoint(), CurrentEntity.ConsumeSkillPoint);

    public void OnUIClickEnhance()
    {
        if (CheckSkillEnhance())
            Web?.ReqSkillUpgrade((int)CurrentEntity.OwnerType, (int)CurrentEntity.SkillType, CurrentEntity.ServerIdx, 0);
    }

    public void OnUIClickTranscendence()
    {
        if (CheckSkillEnhance())
            Web?.ReqSkillTranscend((int)CurrentEntity.OwnerType, (int)SkillType.ACTIVE_SKILL, CurrentEntity.ServerIdx);
    }

    public void OnUIClickEquip() =>
        Web?.ReqSkillEquip(CurrentEntity.OwnerType, CurrentEntity.SkillType, CurrentEntity.ServerIdx);
}

public sealed class ActiveSkillItem : BaseSkillItem
{
    ActiveSkill Skill => (ActiveSkill)Entity!;

    GrowthState State => Skill.GetSkillGrowthState(MyHero.level);

    protected override bool CanGrow => State switch
    {
        GrowthState.Acquirable => MyHero.GetMaterialCount(Skill.LearnMaterialId) >= Skill.LearnMaterialNeedNum,
        GrowthState.Upgradable => MyHero.GetAvailableSkillPoint() >= Skill.ConsumeSkillPoint,
        _ => false,
    };

    protected override string? LevelLimit =>
        State == GrowthState.Unusable ? CommonUtil.LevelText(Skill.Context.m_iLearnLv) : null;
}
