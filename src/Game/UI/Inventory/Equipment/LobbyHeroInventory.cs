using Engine.Core;
using Game.App;
using Game.Model;
using Game.UI.Framework;
using Game.UI.Lobby;
using OvrinCommon;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Inventory;

/// <summary>The hero's equipment: what is worn in each preset, and all the rest.</summary>
public sealed class LobbyHeroInventory : BagPopup
{
    const uint WearingLesson = 15022, StrengtheningLesson = 15025;

    [Content] InventoryScrollModule m_cCurrentScroll = new();
    [Content] List<EquipSlotItem> m_slots = [];

    public InventoryScrollModule INVENTORY_SCROLL => m_cCurrentScroll;

    protected override Kind BagKind { get; } = new(Texts.Gear, EXPAND_INVENTORY_TYPE.ExpandEquip,
        PopupUIType.LobbyHeroInventoryFilter, PopupUIType.LobbyHeroInventoryMultiLock);

    protected override IBagList List => m_cCurrentScroll;

    public override PopupUIType GetPopupUIType() => PopupUIType.LobbyHeroInventory;

    protected override void OnCreate()
    {
        base.OnCreate();
        ListenToTabs<InventoryType>(m_cCurrentScroll.SetTab);
        foreach (var slot in m_slots)
            slot.SetInfo((_, place, _) => ShowPreview(MyHero.GetEquipItemData(place)), isRefresh: false);
    }

    protected override void OnOpen()
    {
        m_cCurrentScroll.SetTab(InventoryType.WEAPON);
        Web?.ReqPossessionInfo(MyHero.hero_idx, isAside: true); // pieces show the spirit that wears them
    }

    protected override void OnClose() => VezBadgeManager.Instance.SetIsNewItemAll_Off();

    protected override void Draw() => m_slots.ForEach(slot => slot.Refresh());

    void ShowPreview(ItemData? item)
    {
        if (item == null)
            return;
        // Two cards side by side compare: what is worn has to be of the same place.
        if (!item.isEquip && Screens.FindActivePopupUI(PopupUIType.LobbyHeroInvenPreview_Equip))
        {
            if (MyHero.GetEquipItemData(item.context.m_eEquipSlot) is { } worn)
                Keep(ItemPreviewModule.Open(worn));
            else
                Screens.HidePopupUI(PopupUIType.LobbyHeroInvenPreview_Equip);
        }
        Keep(ItemPreviewModule.Open(item));
    }

    // ---- Buttons

    public void OnClickAutoEquip() => Bus?.ShowHighPopupUI(PopupUIType.LobbyAutoEquipItemPopup);

    public void ShowMultiSelectDisassemble()
    {
        BaseFilter.Open(PopupUIType.LobbyHeroInventoryFilter, FilterType.DICOMPOSITION);
        StartRoutine(Tutorials.CheckDelayStartTutorial(0.1f, 280, TutoTermsType.BUTTON_CLICK, "Button_Disassemble"));
    }

    // ---- What the list and the previews ask for

    public override void OnSelectItemPreview(SelectItemData selectData) => ShowPreview(MyHero.GetItem(selectData.IDX));

    public override void OnSelectUpgradeEquipMaterial(SelectItemData selectData)
    {
        if (MyHero.GetItem(selectData.IDX) is not { } item)
            return;
        if (Opened<EquipUpgrade>() is { } upgrade)
            upgrade.SetUpgradeMaterial(item);
        else
            Begin<EquipUpgrade>(PopupUIType.LobbyHeroInventoryUpgrade, item.item_idx);
    }

    public override void OnSelectCombineItem(SelectItemData selectData)
    {
        if (MyHero.GetItem(selectData.IDX) != null)
            Begin<ItemCombineModule>(PopupUIType.LobbyHeroInventoryCombine, selectData.IDX);
    }

    public override void OnSelectCombineEquipMaterial(SelectItemData _selectData)
    {
        if (MyHero.GetItem(_selectData.IDX) is { } item)
            Opened<ItemCombineModule>()?.SetEquipMaterial(item);
        Redraw();
    }

    // ---- What the server has done

    public override void OnEquipUpdate(List<long> itemList)
    {
        const string here = nameof(PopupUIType.LobbyHeroInventory);
        if (Tutorials.CheckEndTutorial(WearingLesson, TutoTermsType.BUTTON_CLICK, true) != 0)
            Tutorials.CheckStartTutorial(StrengtheningLesson, TutoTermsType.BUTTON_CLICK, here);
        base.OnEquipUpdate(itemList);
        foreach (var item in itemList.Select(MyHero.GetItem))
            if (item is { isEquip: true })
                m_slots.ForEach(slot => slot.ShowEquipEffect(item.context.m_eEquipSlot));
    }

    public override void OnPresetChange()
    {
        Close<BasePreviewModule>();
        Redraw();
    }

    public override void OnDisassembleUpdate()
    {
        VezSoundManager.Instance.PlayUISound("button_get water");
        OnSellUpdate();
    }

    public override void OnEquipUpgrade(bool isLevelUp) => Opened<EquipUpgrade>()?.OnEquipUpgrade(isLevelUp);

    public override void OnUpdatePromotion() => Redraw();

    public override void OnResCombineItem(long idx, int count)
    {
        Opened<ItemCombineModule>()?.ResetCombine();
        Redraw();
        Bus?.ShowHighPopupUI(PopupUIType.LobbyCombineResultPopupUI);
        Bus?.OnCombineResult(idx, count);
    }

    public override void OnShowAddRewardItems(IEnumerable<RewardInfo> rewards) =>
        MessagePopupExtension.RewardDlg(Texts.Rewards, rewards);
}
