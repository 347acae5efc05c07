using System.Collections;
using Engine.Core;
using Engine.UI;
using Game.App;
using Game.Model;
using Game.UI.Framework;
using Game.UI.Lobby;
using Rules.Model;
using Rules.Tables;
using HotTimeEvent = Rules.Model.HotTimeEvent;

namespace Game.UI.Inventory;

/// <summary>Raises the level of a piece by melting up to ten others into it.</summary>
public sealed class EquipUpgrade : WorkPanel, IScrollReceiver
{
    const uint ReachesTheTop = 207020072, TenAtATime = 207020075, WasStrengthened = 207020071, IsSpecial = 207020070;
    const uint SoManyOf = 207020069, ReadyToRise = 213000203;

    [Content] InvenScrollItem m_cPromotionItem;
    [Content] Text m_txtItemName, m_txtOptionType, m_txtBeforeOptionValue, m_txtAfterOptionValue, m_txtMaterialCount;
    [Content] Text m_txtLevelBefore, m_txtItemLevel, m_txtExp;
    [Content] Image m_imgOptionGrade;
    [Content] Slider m_cExpSlider;
    [Content] BaseMultiSelect m_listMaterialItem;

    /// <summary>The flash over each slot of a material.</summary>
    [Content] List<EffectSpot> m_lstEffectItem = [];

    [Content] EnhanceEffect m_cEnhanceEffect;
    [Content] HotTimeBuffIcon m_hotTimeIcon;

    /// <summary>How much faster the pieces melt when there are four or more, and seven or more.</summary>
    [Content] float m_fEffectSpeed_Second = 3, m_fEffectSpeed_Third = 5;

    /// <summary>The model is ahead of what is shown.</summary>
    bool isMelting;

    HotTimeEvent? shownSale;

    ItemData? m_cItemData => MyHero.GetItem(TargetIdx);
    List<ItemData> Materials => [.. Chosen.Select(MyHero.GetItem).OfType<ItemData>()];
    static HotTimeEvent? Sale => VezDataManager.HotTimeEvent.SaleAtTheForge;
    int m_iEnchantGold =>
        Forge.Discounted(Materials.Sum(material => (long)material.context.m_iEnchantGold), Sale?.Rate ?? 0);

    public override PopupUIType GetPopupUIType() => PopupUIType.LobbyHeroInventoryUpgrade;

    protected override void Begin(long idx)
    {
        var list = (InventoryScrollModule)List;
        list.SetTab(MyHero.GetItem(idx)!.context.m_eMainClass);
        list.SetSelectMode(InventoryScrollModule.SelectMode.EquipUpgrade, SortType.UPGRADE);
        Aim(idx);
    }

    public override void OnRefresh()
    {
        if (isMelting || m_cItemData is not { } item)
            return;
        var after = ExpCalculate2(item);
        var value = Forge.ValueAt(item.context, item.value, after.Level);
        m_cPromotionItem.SetInfo(item);
        m_txtItemName.SetText(item.context.m_uNameStringTIDRef);
        ItemSetting.SetMainOption(item, m_txtOptionType, m_txtBeforeOptionValue, m_imgOptionGrade);
        var gain = value > item.MainValue ? $" (+{CommonUtil.Amount(value - item.MainValue)})" : "";
        m_txtAfterOptionValue.Value = CommonUtil.Amount(value) + gain;
        m_txtLevelBefore.SetTextFormat(Texts.GearLevel, item.level);
        m_txtItemLevel.SetTextFormat(Texts.GearLevel, after.Level);
        ItemSetting.SetExpProgress(item.context, after, m_cExpSlider, m_txtExp);
        m_listMaterialItem.ShowSelectItem(Materials, this);
        m_txtMaterialCount.SetTextFormat(SoManyOf, Chosen.Count, Forge.MostMaterials);
        ShowPrice();
    }

    void ShowPrice()
    {
        m_hotTimeIcon.Clear();
        shownSale = Sale;
        m_hotTimeIcon.AddEventContext(shownSale);
        m_btnConfirm.SetPrice(MoneyType.GOLD, m_iEnchantGold);
        m_btnConfirm.SetInteractable(Chosen.Count > 0, _useButton: true); // it still says what is missing
    }

    protected override void OnFrame()
    {
        if (shownSale != Sale)
            ShowPrice();
    }

    public override void OnDispose()
    {
        EndMelting();
        base.OnDispose();
    }

    Forge.Progress ExpCalculate2(ItemData item) =>
        Forge.Grow(item.context, new(item.level, item.exp), Materials.Sum(GetMaterialItemExp));

    static float GetMaterialItemExp(ItemData material) => Forge.WorthOf(material.context, material.level);

    /// <summary>A piece was clicked: it goes into the fire, or comes out again.</summary>
    public void SetUpgradeMaterial(ItemData item)
    {
        if (m_cItemData is not { } target || item == target)
            return;
        if (Chosen.Contains(item.item_idx))
        {
            SelectMaterialFunction(item);
            return;
        }
        if (Refuse.Briefly(ExpCalculate2(target).Level >= Forge.TopLevel, ReachesTheTop)
            || Refuse.Briefly(Chosen.Count >= Forge.MostMaterials, TenAtATime))
            return;
        if (item.level > 0)
            MessagePopupExtension.ConfirmDlg(WasStrengthened, () => SelectMaterialFunction(item), null);
        else if (item.context.m_eAttribute >= ItemAttribute.SET)
            MessagePopupExtension.ConfirmDlg(IsSpecial, () => SelectMaterialFunction(item), null);
        else
            SelectMaterialFunction(item);
    }

    void SelectMaterialFunction(ItemData item)
    {
        List.ToggleMultiSelect(item.item_idx);
        OnRefresh();
    }

    void IScrollReceiver.OnSelectEvent(BaseScrollItem value) => SetUpgradeMaterial(((InvenScrollItem)value).ItemData!);

    void IScrollReceiver.OnSetInfoEvent(BaseScrollItem value) => ((InvenScrollItem)value).ShowNewGet(false);

    void IScrollReceiver.OnCommandEvent(string value) { }

    public void OnItemPromotion()
    {
        if (!Refuse.If(Chosen.Count == 0, Texts.MeltUpToTen) && !Refuse.Gold(m_iEnchantGold))
            Web?.ReqEnchantItem(TargetIdx, Chosen);
    }

    /// <summary>The server has melted them.</summary>
    public void OnEquipUpgrade(bool isLevelUp)
    {
        StopRoutines();
        StartRoutine(Melt(Chosen.Count, isLevelUp));
    }

    IEnumerator Melt(int count, bool isLevelUp)
    {
        isMelting = true;
        Bus?.ShowHighPopupUI(PopupUIType.TouchBlock);
        var speed = count switch { < 4 => 1, < 7 => m_fEffectSpeed_Second, _ => m_fEffectSpeed_Third };
        for (var i = count - 1; i >= 0; i--)
        {
            m_lstEffectItem[i].Play();
            VezSoundManager.Instance.PlayUISound("button_enhance 3");
            yield return Wait.Seconds(0.5f / speed);
            m_listMaterialItem.Slots[i].SetAlive(false);
        }
        yield return Wait.Seconds(0.5f);
        yield return m_cEnhanceEffect.Play(isLevelUp);

        EndMelting();
        Aim(TargetIdx);
        ShowChoice();
        Bus?.OnLobbyInfoRefresh();
        if (m_cItemData is not { level: >= Forge.TopLevel } piece)
            yield break;
        MessagePopupExtension.ConfirmDlg(ReadyToRise, OnButtonOk);
        if (ItemCombineModule.IsPossibleWith(piece))
            Tutorials.CheckStartTutorial(15070, TutoTermsType.BUTTON_CLICK, "Button_Enchant");
    }

    void EndMelting()
    {
        if (isMelting)
            Screens.HidePopupUI(PopupUIType.TouchBlock);
        isMelting = false;
    }

    void OnButtonOk()
    {
        Tutorials.CheckEndTutorial(15070, TutoTermsType.BUTTON_CLICK, true);
        Tutorials.CheckStartTutorial(15080, TutoTermsType.BUTTON_CLICK, "Button_Ok");
        OnHide();
    }
}
