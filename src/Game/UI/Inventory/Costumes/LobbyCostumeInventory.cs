using Engine.Core;
using Game.Model;
using Game.UI.Framework;
using Game.UI.Lobby;
using Rules.Model;
using Rules.Tables;
using EXPAND_INVENTORY_TYPE = OvrinCommon.EXPAND_INVENTORY_TYPE;

namespace Game.UI.Inventory;

/// <summary>The hero's costumes: the five that are worn, and all the rest.</summary>
public sealed class LobbyCostumeInventory : BagPopup
{
    [Content] CostumeScrollModule m_cCurrentScroll = new();
    [Content] List<EquipSlotCostume> m_slots = [];

    protected override Kind BagKind { get; } = new(Texts.Costumes, EXPAND_INVENTORY_TYPE.ExpandCostume,
        PopupUIType.LobbyCostumeInventoryFilter, PopupUIType.LobbyCostumeMultiSelect);

    protected override IBagList List => m_cCurrentScroll;

    public override PopupUIType GetPopupUIType() => PopupUIType.LobbyHeroCostume;

    protected override void OnCreate()
    {
        base.OnCreate();
        ListenToTabs<InventoryType>(m_cCurrentScroll.SetTab);
        foreach (var slot in m_slots)
            slot.SetInfo(place => ShowPreview(MyHero.GetEquipCostume(place)));
    }

    protected override void OnOpen()
    {
        m_cCurrentScroll.SetTab(InventoryType.COS_WEAPON);
        if (!MyHero.IsSetCollectionInfo)
            Web?.ReqGetCodexList(); // it says which colours can be had
    }

    protected override void OnClose() => VezBadgeManager.Instance.SetIsNewCostumeAll_Off();

    protected override void Draw() => m_slots.ForEach(slot => slot.CostumeRefresh());

    void ShowPreview(Costume? costume)
    {
        if (costume == null)
            return;
        Close<CostumeColorModule>();
        Keep(CostumePreview.Open(costume));
    }

    // ---- What the list and the previews ask for

    public override void OnSelectItemPreview(SelectItemData selectData) =>
        ShowPreview(MyHero.GetCostume(selectData.IDX));

    public override void OnSelectPromotionItem(SelectItemData selectData) =>
        Pick<CostumePromotion>(PopupUIType.LobbyCostumePromotion, selectData.IDX);

    public override void OnSelectAwake(SelectItemData selectData) =>
        Pick<CostumeAwake>(PopupUIType.LobbyCostumeAwake, selectData.IDX);

    public override void OnSelectAwakeShift(SelectItemData selectData) =>
        Pick<CostumeAwakeShift>(PopupUIType.LobbyCostumeAwakeShift, selectData.IDX);

    public override void OnSelectCustomize(SelectItemData selectData) =>
        Pick<CostumeCustomizeModule>(PopupUIType.LobbyCostumeCustomize, selectData.IDX);

    public override void OnSelectChangeColor(SelectItemData selectData)
    {
        Close<ModulePopup>();
        Keep(CostumeColorModule.Open(selectData.IDX));
        Redraw();
    }

    // ---- What the server has done

    public override void OnEquipUpdate(List<long> itemList)
    {
        base.OnEquipUpdate(itemList);
        foreach (var costume in itemList.Select(MyHero.GetCostume))
            if (costume is { Equipped: true })
                m_slots.ForEach(slot => slot.ShowEquipEffect(costume.context.m_eEquipSlot));
    }

    public override void OnUpdatePromotion() => ShowChanged();

    public override void OnUpdateAwake() => ShowChanged();

    public override void OnUpdateChangeColor() => ShowChanged();

    public override void OnUpdateAwakeShift()
    {
        Close<CostumeAwakeShift>();
        ShowChanged();
    }

    public override void OnUpdateCustomize()
    {
        if (MyHero.GetCostume(List.GetMultiTarget()) is { Equipped: true } worn)
            m_slots.ForEach(slot => slot.ShowEquipEffect(worn.context.m_eEquipSlot));
        Close<CostumeCustomizeModule>();
        ShowChanged();
    }

    void ShowChanged()
    {
        Opened<CostumeWorkPanel>()?.HidePreview(); // what it shows may be used up by now, or fit no more
        Redraw();
    }
}
