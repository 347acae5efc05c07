using Engine.Core;
using Engine.UI;
using Game.Model;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Inventory;

/// <summary>
/// The card of a piece of equipment. Opened with the index of one of the hero's, it offers what can be done with it; opened with
/// an <see cref="ItemData"/>, it only shows it.
/// </summary>
public class ItemPreviewModule : BasePreviewModule
{
    const uint SpiritWearsIt = 222000029, CraftedKeepsGrade = 200020125;
    const uint LockedForParts = 200020064, InPreset = 200020062, NotForParts = 200020124, ReallyTakeApart = 207010022;

    [Content] InvenScrollItem m_cSelectedItem;
    [Content] List<RandomOptionItem> m_liCurrentOptions = [];
    [Content] ItemAttributeView m_attribute;
    [Content] ScrollView m_details;
    [Content] Slider m_sldExpBar;
    [Content] Text m_txtExpBarValue, m_txtImpossible;
    [Content] Image m_imgPossessionMob;
    [Content] ExtendedButton m_btnEquip, m_btnUnEquip, m_btnEnchant, m_btnPromotion, m_btnCombine;

    /// <summary>All buttons, and those among them that a spirit's screens don't offer.</summary>
    [Content] GameObject m_goActions, m_goHeroActions;

    protected ItemData m_itemData = null!;
    bool isOwn;

    SelectItemData Selection =>
        new() { Type = m_itemData.context.m_eMainClass, ID = m_itemData.item_id, IDX = m_itemData.item_idx };

    public override PopupUIType GetPopupUIType() =>
        m_isEquiped ? PopupUIType.LobbyHeroInvenPreview_Equip : PopupUIType.LobbyHeroInvenPreview;

    public static ItemPreviewModule? Open(ItemData item) => Screens.ShowSubPopupUI<ItemPreviewModule>(
        item.isEquip ? PopupUIType.LobbyHeroInvenPreview_Equip : PopupUIType.LobbyHeroInvenPreview, item.item_idx);

    /// <summary>Opens the card of any piece, only to look at.</summary>
    /// <param name="card">Which of the two shows it.</param>
    public static ItemPreviewModule? OpenToLook(PopupUIType card, ItemData item) =>
        Screens.ShowSubPopupUI<ItemPreviewModule>(card, item);

    public override string GetPopupName() => isOwn ? TemplateExtension.GetText(Texts.Gear) : "";

    protected override void OnShow(object? argument)
    {
        isOwn = argument is long;
        m_details.Content.AnchoredPosition = default;
        ShowItem(argument is long idx ? MyHero.GetItem(idx) : argument as ItemData);
    }

    public override void OnRefresh()
    {
        if (isOwn)
            ShowItem(MyHero.GetItem(m_itemData.item_idx));
    }

    public void ActiveButtons(bool isActive)
    {
        m_goActions.SetActive(isActive);
        m_btnEntityLock.Show(isActive);
    }

    /// <param name="isOtherPlayer">Its set is counted in <see cref="HeroData.EquipSlotItemList"/>.</param>
    public void SetItemSetOrUnique(bool isOtherPlayer)
    {
        if (isOtherPlayer)
            m_attribute.SetInfo(m_itemData.context, m_itemData, MyHero.EquipSlotItemList);
        else if (MyHero.EquipedPossession?.Equipped_Item.Values is { } worn && worn.Contains(m_itemData))
            m_attribute.SetInfo(m_itemData.context, m_itemData, worn, isSpirit: true);
        else
            m_attribute.SetInfo(m_itemData.context, m_itemData, MyHero.GetEquipItemData());
    }

    void ShowItem(ItemData? item)
    {
        if (item == null)
        {
            OnHide();
            return;
        }
        m_itemData = item;
        m_cSelectedItem.SetInfo(item);
        var kind = CommonUtil.GetEquipTypeName(item.context.m_eSubClass);
        ShowHead(item.context.m_uNameStringTIDRef, (GradeType)item.grade, kind, item.isLock);
        m_txtItemLevel.SetTextFormat(Texts.GearLevel, item.level);
        ShowMainOption(item);
        ItemSetting.SetRandomOption(item, m_liCurrentOptions);
        ItemSetting.SetExpProgress(item, m_sldExpBar, m_txtExpBarValue);
        m_txtImpossible.Show(item.context.m_eImpossibleMsgType == ImpossibleMsgType.CRAFT);
        SetItemSetOrUnique(false);

        var wearer = isOwn ? MyHero.GetPossessionData(item.possession_Idx) : null;
        m_imgPossessionMob.Show(wearer != null);
        if (wearer != null)
            CommonUtil.SetIcon(wearer.BigIcon, m_imgPossessionMob);

        ActiveButtons(isOwn);
        m_goHeroActions.SetActive(OffersWorks);
        SetEquipButton(item);
        SetEnhanceButton(item);
        SetCombineButton(item);
    }

    void ShowMainOption(ItemData item)
    {
        ItemSetting.SetMainOption(item, m_txtMainOptionName, m_txtMainOptionValue, m_imgMainOptionGrade);
        if (!m_isEquiped)
            ShowComparison(item);
        ShowMainOptionRange(ItemSetting.GetMainOptionRange(item));
    }

    protected virtual void ShowComparison(ItemData item) =>
        ItemSetting.SetCompareValue(item, m_txtMainOptionName, m_txtMainOptionValue);

    /// <summary>Whether the one wears it whom the card is for.</summary>
    protected virtual bool IsWorn(ItemData item) => item.isEquip;

    /// <summary>Whether it offers more than wearing the piece.</summary>
    protected virtual bool OffersWorks => true;

    void SetEquipButton(ItemData item)
    {
        m_btnEquip.SetActive(!IsWorn(item));
        m_btnUnEquip.SetActive(IsWorn(item));
    }

    void SetEnhanceButton(ItemData item)
    {
        m_btnEnchant.SetActive(item.level < Forge.TopLevel);
        m_btnPromotion.SetActive(item.level >= Forge.TopLevel);
        m_btnPromotion.interactable = item.grade < (int)GradeType.GRADE_ANCIENT;
    }

    void SetCombineButton(ItemData item) => m_btnCombine.interactable =
        item is { level: >= Forge.TopLevel, grade: < (int)GradeType.GRADE_ANCIENT, isLock: false };

    // ---- What can be done with it

    bool RefuseForSpirit() => Refuse.If(m_itemData.possession_Idx != 0, SpiritWearsIt);

    /// <summary>What was crafted says why it keeps its grade; what events give keeps it silently.</summary>
    bool RefuseToRise()
    {
        var obstacle = m_itemData.context.m_eImpossibleMsgType;
        return Refuse.If(obstacle == ImpossibleMsgType.CRAFT, CraftedKeepsGrade)
            || obstacle != ImpossibleMsgType.NONE
            || RefuseForSpirit();
    }

    public virtual void OnClickItemEquip()
    {
        if (!RefuseForSpirit())
            Web?.ReqEquipItem([m_itemData.item_idx], true, MyHero.SelectPresetId);
    }

    public virtual void OnClickItemUnEquip() => Web?.ReqEquipItem([m_itemData.item_idx], false, MyHero.SelectPresetId);

    public override void OnClickItemLock() => Web?.ReqLockItem([m_itemData.item_idx], !m_itemData.isLock);

    public void OnUIClickEventEnchant()
    {
        if (!RefuseForSpirit() && !Refuse.Briefly(m_itemData.context.m_iisEnchantBool == 1, Texts.CannotBeStrengthened))
            Bus?.OnSelectUpgradeEquipMaterial(Selection);
        Tutorials.CheckEndTutorial(15040, TutoTermsType.BUTTON_CLICK, true);
    }

    public void OnClickEventPromotion()
    {
        if (Tutorials.IsTutorialFocusing() || RefuseToRise())
            return;
        Bus?.ShowPopupUI(PopupUIType.LobbyHeroInventorySub);
        Bus?.OnSelectPromotionItem(Selection);
    }

    public void OnClickEventChangeOption()
    {
        Bus?.ShowPopupUI(PopupUIType.LobbyHeroInventorySub);
        Bus?.OnSelectOptionChangeItem(Selection);
    }

    public void OnClickEventCombine()
    {
        if (!RefuseToRise())
            Bus?.OnSelectCombineItem(Selection);
        Tutorials.CheckEndTutorial(15110, TutoTermsType.BUTTON_CLICK, true);
    }

    public void OnUIClickItemSell()
    {
        var item = m_itemData;
        if (Refuse.If(item.isLock, Refuse.LockedForSale)
            || Refuse.If(item.context.m_iisSellBool == 1, Refuse.NotForSale)
            || RefuseForSpirit()
            || Refuse.If(item.preSetBit != 0, Refuse.WornForSale))
            return;
        Deal.AskToSell(1, item.context.m_iSellGold, () => Web?.ReqSellItem([item.item_idx]));
    }

    public void OnUIClickBreakItem()
    {
        var item = m_itemData;
        var row = item.context;
        if (Refuse.If(item.isLock, LockedForParts)
            || RefuseForSpirit()
            || Refuse.If(item.preSetBit != 0, InPreset)
            || Refuse.If(row.m_iisBreakBool == 1, NotForParts))
            return;
        MessagePopupExtension.BuyDlg("", TemplateExtension.GetTextFormat(ReallyTakeApart, 1),
            row.m_uBreakMainItemMaterialTIDRef, row.m_iBreakMainValue, () => Web?.ReqDecompositionItem([item.item_idx]), null);
    }
}
