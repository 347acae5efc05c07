using Engine.Core;
using Engine.UI;
using Game.App;
using Game.Model;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;
using static Rules.Model.SkillData;

namespace Game.UI.Companions;

/// <summary>All rage skills, the two places that they can be set into, and the one that is chosen.</summary>
public sealed class RageSkillModule : BaseSkillModule
{
    const uint ChoiceLesson = 17040, ButtonLesson = 17050, PlaceLesson = 17060;

    [Content] RageSkillItem m_cEquipFirst, m_cEquipSecond;
    [Content] RageSkillDesc m_cRageSkillDesc;
    [Content] RageSkillScrollModule m_cSkillScroll = new();

    /// <summary>The chosen skill waits for a touch on one of the places.</summary>
    bool m_bEquipReady;

    /// <summary>The panels above this screen work on it too.</summary>
    public static RageSkill? Chosen => MyHero.RageSkillList.Find(skill => skill.ServerIdx == Now.RageSkillSelectIdx);

    public override void OnModuleEnable(TabType panelType)
    {
        Now.RageSkillSelectIdx = MyHero.RageSkillList.FirstOrDefault()?.ServerIdx ?? 0;
        m_bEquipReady = false;
        m_cSkillScroll.Picked = OnUITabToggle;
        m_cSkillScroll.OnEnter();
        base.OnModuleEnable(panelType);
    }

    public override void Refresh()
    {
        m_cSkillScroll.OnRefresh();
        SetEquipSkill();
        m_cRageSkillDesc.SetInfo(Chosen);
    }

    void SetEquipSkill()
    {
        m_cEquipFirst.SetPlace(PCSkillSet.PATTERN_SKILL_1, m_bEquipReady);
        m_cEquipSecond.SetPlace(PCSkillSet.PATTERN_SKILL_2, m_bEquipReady);
    }

    void OnUITabToggle(long idx)
    {
        Choose(idx, isEquipReady: false);
        Teach(ChoiceLesson, ButtonLesson, "2");
    }

    public void SkillEquipProcess(RageSkill skill)
    {
        Choose(skill.ServerIdx, isEquipReady: true);
        Teach(ButtonLesson, PlaceLesson, "Equip_Btn");
    }

    public void EquipRageSkill(RageSkill skill)
    {
        Choose(skill.ServerIdx, isEquipReady: false);
        if (skill.SkillSetType == PCSkillSet.PATTERN_SKILL_1)
            Tutorials.CheckEndTutorial(PlaceLesson, TutoTermsType.BUTTON_CLICK, true);
    }

    /// <summary>A skill has risen: the chosen one is placed only when the player says so again.</summary>
    public void StopWaiting() => m_bEquipReady = false;

    void Choose(long idx, bool isEquipReady)
    {
        Now.RageSkillSelectIdx = idx;
        m_bEquipReady = isEquipReady;
        Refresh();
    }

    static void Teach(uint ended, uint next, string pointedAt)
    {
        Tutorials.CheckEndTutorial(ended, TutoTermsType.BUTTON_CLICK, true);
        Tutorials.CheckStartTutorial(next, TutoTermsType.BUTTON_CLICK, pointedAt);
    }

    public void OnClickModeDesc() => RageSkillSubPopupUI.Open(RageUISubType.eGuide);
}

public sealed class RageSkillScrollModule : BaseInventoryModule<RageSkill>
{
    public Action<long>? Picked;

    protected override IEnumerable<RageSkill> GetScrollList() => MyHero.RageSkillList;

    public override void OnSelectEvent(BaseScrollItem value) => Picked?.Invoke(value.ITEM_IDX);
}

/// <summary>A rage skill: in the list, in one of the two places, or on a panel.</summary>
public sealed class RageSkillItem : BaseScrollItem
{
    [Content] Image m_imgIcon;
    [Content] Text m_txtLevel, m_txtSkillName, m_txtLock;
    [Content] GameObject m_objUse, m_objLock, m_objBuyCheck, m_objBadge, m_objChosen, m_objCheckmark;
    [Content] EffectSpot m_cEffectParent;

    IScrollReceiver? list;
    PCSkillSet m_eSkillType;

    public override void SetInfo<T>(T data, IScrollReceiver? receiver)
    {
        if (data is not RageSkill skill)
            return;
        list = receiver;
        SetInfo(skill);
        m_objChosen.SetActive(skill == RageSkillModule.Chosen);
        m_objUse.SetActive(skill.SkillSetType != PCSkillSet.NONE);
        m_objBadge.SetActive(skill.GetIsUpgrageable(MyHero));
        if (skill.IsUpdated)
            m_cEffectParent.Play();
        skill.IsUpdated = false;
    }

    /// <param name="skill">None leaves it empty.</param>
    public void SetInfo(RageSkill? skill)
    {
        var row = skill?.PatternSkillContext;
        itemIDX = skill?.ServerIdx ?? 0;
        ITEM_ID = row?.m_uGroupID ?? 0;
        m_imgIcon.Show(row != null);
        m_txtLevel.Value = skill is { Level: > 0 } ? $"+{skill.Level}" : "";
        m_txtSkillName.Value = row == null ? "" : TemplateExtension.GetText(row.m_uNameStringTIDRef);
        m_objLock.SetActive(MyHero.level < row?.m_iOpenLv);
        m_objBuyCheck.SetActive(MyHero.level >= row?.m_iOpenLv && !skill!.IsOpened);
        if (row == null)
            return;
        DescModule.SetIcon(m_imgIcon, row.m_szIcon, skill!.IsOpened);
        m_txtLock.SetTextFormat(Texts.Level, row.m_iOpenLv);
    }

    /// <param name="isEquipReady">A touch puts the chosen skill here.</param>
    public void SetPlace(PCSkillSet place, bool isEquipReady)
    {
        m_eSkillType = place;
        SetInfo(MyHero.GetEquipPatternSkill(place));
        m_objCheckmark.SetActive(isEquipReady);
    }

    public void OnClick()
    {
        list?.OnSelectEvent(this);
        if (!m_objCheckmark.ActiveSelf)
            return;
        Web?.ReqPatternSkillEquip(Now.RageSkillSelectIdx, (int)m_eSkillType);
        m_cEffectParent.Play();
    }
}

/// <summary>The chosen rage skill, and what can be done with it.</summary>
public sealed class RageSkillDesc : Component
{
    const uint OfGrade = 223000020, Use = 223000011, InUse = 223000022, UsedAlready = 223000023, Buy = 223000015,
        NotYet = 223000016, BuyTitle = 223000017, ReallyBuy = 223000018, TooLittleCash = 207070014;

    [Content] Image m_imgIcon;
    [Content] Text m_txtGrade, m_txtSkillName, m_txtSkillLevel, m_txtSkillDesc, m_txtSkillDescValue;
    [Content] ExtendedButton m_btnEnchant, m_btnEquip, m_btnBuy;
    [Content] GameObject m_objEnchantBagde;

    RageSkill m_cRageSkillData = null!;

    /// <param name="skill">None hides it.</param>
    public void SetInfo(RageSkill? skill)
    {
        GameObject.SetActive(skill != null);
        if (skill == null)
            return;
        m_cRageSkillData = skill;
        var row = skill.PatternSkillContext;
        DescModule.SetIcon(m_imgIcon, row.m_szIcon, skill.IsOpened);
        m_txtSkillName.SetText(row.m_uNameStringTIDRef);
        CommonUtil.SetGrade(row.m_eGrade, targetTxt: m_txtGrade);
        m_txtGrade.SetTextFormat(OfGrade, m_txtGrade.Value);
        m_txtSkillLevel.SetTextFormat(Texts.SkillLevel, $"<color=#ffff00>{skill.Level}</color>");
        m_txtSkillDesc.Value = skill.Desc;
        m_txtSkillDescValue.Value = GetDamageText(row);
        SetButton(skill, isReached: MyHero.level >= row.m_iOpenLv);
    }

    /// <summary>What a rage skill does at the level of a row.</summary>
    public static string GetDamageText(PatternSkillInfo row) => TemplateExtension.GetTextFormat(row.m_uDescStringTIDRef,
        DescModule.Percent(Tables.Skill.FindContext(row.m_uPatternSkillTIDRef)?.m_fDamage ?? 0));

    void SetButton(RageSkill skill, bool isReached)
    {
        var price = skill.PatternSkillContext.m_iCashForBuy;
        var isForSale = !skill.IsOpened && price != 0;
        m_btnEnchant.SetInteractable(isReached && skill.IsOpened && skill.Level != skill.LevelMax, false);
        m_objEnchantBagde.SetActive(skill.GetIsUpgrageable(MyHero));
        m_btnEquip.SetActive(!isForSale);
        m_btnEquip.SetText(skill.SkillSetType == PCSkillSet.NONE ? Use : InUse);
        m_btnEquip.SetInteractable(isReached && skill.IsOpened, false);
        if (skill.SkillSetType != PCSkillSet.NONE)
            m_btnEquip.SetGrayedOut(true);
        m_btnBuy.SetActive(isForSale);
        m_btnBuy.SetText(isReached ? Buy : NotYet);
        m_btnBuy.SetPrice(MoneyType.CASH, price);
        m_btnBuy.SetInteractable(isReached, false);
    }

    public void OnClickBuy()
    {
        var idx = m_cRageSkillData.ServerIdx;
        var price = m_cRageSkillData.PatternSkillContext.m_iCashForBuy;
        MessagePopupExtension.BuyDlg(BuyTitle, ReallyBuy, MoneyType.CASH, price, () =>
        {
            if (!Refuse.If(VezDataManager.User.cash_point < price, TooLittleCash))
                Web?.ReqPatternSkillBuy(idx);
        }, null);
    }

    public void OnClickEquip()
    {
        if (!Refuse.Briefly(m_cRageSkillData.SkillSetType != PCSkillSet.NONE, UsedAlready))
            Bus?.OnEquipPatternSkill(m_cRageSkillData);
    }

    public void OnClickEnchant() => RageSkillSubPopupUI.Open(RageUISubType.eUpgrade);

    public void OnClickPreview()
    {
        RageSkillSubPopupUI.Open(RageUISubType.ePreview);
        Bus?.OnPreviewPatternSkill(m_cRageSkillData);
    }
}
