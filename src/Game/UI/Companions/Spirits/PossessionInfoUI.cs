using Engine.Core;
using Engine.UI;
using Game.App;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Companions;

/// <summary>All about one spirit, and what can be done with it. It lies over the list.</summary>
public sealed class PossessionInfoUI : UIPopup
{
    const uint WithYouAlready = 222000027, TooLowToWake = 214090012;

    [Content] Portrait m_portrait;
    [Content] Text m_cPossessionAttackNum, m_cPossessionDefenceNum, m_cPossessionHealthNum, m_cPossessionSecond;
    [Content] Text m_cPossessionAwakeOption, m_cPossessionAwakeOptionNum;
    [Content] List<SkillToolTipUI> m_listSkill = [];
    [Content] ExtendedButton m_cSummonButton, m_cEquipButton, m_cUnEquipButton, m_cPromotionButton, m_cAwakeButton, m_cInventoryButton;
    [Content] GameObject m_objUpgradeBadge, m_objAwakeBadge;

    PossessionData m_cPossessionData = null!;

    public override PopupUIType GetPopupUIType() => PopupUIType.LobbyPossessionInfo;

    public static void Open(PossessionData spirit) =>
        Screens.ShowSubPopupUI<PossessionInfoUI>(PopupUIType.LobbyPossessionInfo, spirit);

    protected override void OnShowPopup(object? obj)
    {
        if (obj is not PossessionData spirit)
        {
            OnClickHidePopupUI();
            return;
        }
        m_strPopupName = TemplateExtension.GetText(Texts.Spirits);
        m_cPossessionData = spirit;
        MyHero.ClickPossessionTID = spirit.PcId;
        OnLobbyInfoRefresh();
    }

    protected override void OnHidePopup() => Bus?.OnHidePossessionInfo();

    public override void OnLobbyInfoRefresh()
    {
        var spirit = m_cPossessionData;
        var row = m_cPossessionData.PossessionInfo;
        m_portrait.SetInfo(spirit);
        m_cPossessionAttackNum.Value = CommonUtil.Amount(row.m_iAttack);
        m_cPossessionDefenceNum.Value = CommonUtil.Amount(row.m_iDefence);
        m_cPossessionHealthNum.Value = CommonUtil.Amount(row.m_iHealth);
        m_cPossessionSecond.Value = PossessionSetting.GetHoldingTime(row, spirit.AwakeInfo);
        m_cPossessionAwakeOption.Value = spirit.AwakeInfo is { } awake
            ? $"[{TemplateExtension.GetText(Texts.Awakening)}] {TemplateExtension.GetText(awake.m_uOptionTypeStringTID)}" : "";
        m_cPossessionAwakeOptionNum.Value = spirit.AwakeInfo == null
            ? ""
            : PossessionSetting.GetAwakeOptionValue(spirit.AwakeInfo);
        PossessionSetting.SetSkills(spirit, m_listSkill);

        m_cSummonButton.SetPrice(MoneyType.GOLD, row.m_iSummonGold);
        m_cSummonButton.SetActive(!spirit.IsSommon);
        m_cEquipButton.SetActive(spirit is { IsSommon: true, IsEquipped: false });
        m_cUnEquipButton.SetActive(spirit.IsEquipped);
        m_cPromotionButton.interactable = spirit.IsSommon && spirit.Grade < (int)GradeType.GRADE_ANCIENT;
        m_cAwakeButton.interactable = spirit is { IsSommon: true, NextAwakeInfo: not null };
        m_cInventoryButton.interactable = spirit.IsSommon;
        m_objUpgradeBadge.SetActive(spirit.GetIsPromotable());
        m_objAwakeBadge.SetActive(spirit.GetAwakable());
    }

    static GameProxy? OpenPanel()
    {
        var bus = Bus;
        bus?.ShowPopupUI(PopupUIType.LobbyPossessionSubPopupUI);
        return bus;
    }

    public void OnClickSummon()
    {
        OpenPanel()?.OnPossessionSummon(m_cPossessionData);
        Tutorials.CheckEndTutorial(19030, TutoTermsType.BUTTON_CLICK, true);
        Tutorials.CheckStartTutorial(19040, TutoTermsType.BUTTON_CLICK, "Button_Summon");
    }

    public void OnClickEquipPossession()
    {
        if (Refuse.Briefly(m_cPossessionData.IsEquipped, WithYouAlready))
            return;
        Web?.ReqPossessionHeroEquipMonster(m_cPossessionData.PcId);
        Tutorials.CheckEndTutorial(19060, TutoTermsType.BUTTON_CLICK, true);
    }

    public void OnClickUnEquipPossession() => Web?.ReqPossessionHeroEquipMonster(0);

    public void OnClickPromotion() => OpenPanel()?.OnPossessionPromotion(m_cPossessionData);

    public void OnClickAwake()
    {
        var first = Tables.PossessionBase.Collection.Values
            .FirstOrDefault(row => row.m_uPCTIDRef == m_cPossessionData.PcId && row.m_bIsAwake);
        if (m_cPossessionData.PossessionInfo.m_bIsAwake || first == null)
        {
            OpenPanel()?.OnPossessionAwake(m_cPossessionData);
            return;
        }
        var grade = CommonUtil.GetGradeText(first.m_eGradeType);
        MessagePopupExtension.SystemDlg(TemplateExtension.GetTextFormat(TooLowToWake, grade), 2);
    }

    public void OnClickInventory()
    {
        OpenPanel()?.OnPossessionInventory(m_cPossessionData);
        Tutorials.CheckEndTutorial(19070, TutoTermsType.BUTTON_CLICK, true);
    }
}
