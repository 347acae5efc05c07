using Engine.Core;
using Game.Model;
using Game.UI.Framework;
using Game.UI.Inventory;
using OvrinCommon;
using Rules.Tables;

namespace Game.UI.Companions;

/// <summary>A spirit's gear as a whole screen, over that of the spirits: it shows the one that stands there.</summary>
public sealed class LobbyPossessionItemInventory : BagPopup
{
    const uint Title = 222000012;

    [Content] PossessionInventoryScrollModule m_scrollModuleCurrent = new();
    [Content] SpiritSlots m_slots;

    protected override Kind BagKind { get; } = new(Title, EXPAND_INVENTORY_TYPE.ExpandEquip,
        PopupUIType.LobbyHeroInventoryFilter, PopupUIType.LobbyHeroInventoryMultiLock);

    protected override IBagList List => m_scrollModuleCurrent;

    protected override long ShownCharacter => Now.PossessionModelSerialID;

    public override PopupUIType GetPopupUIType() => PopupUIType.LobbyPossessionItem;

    protected override void OnCreate()
    {
        base.OnCreate();
        ListenToTabs<InventoryType>(m_scrollModuleCurrent.SetTab);
    }

    protected override void OnOpen() => m_scrollModuleCurrent.SetTab(InventoryType.WEAPON);

    protected override void OnClose() => PossessionItemPreviewModule.CloseBoth();

    protected override void Draw()
    {
        m_slots.SetInfo(MyHero.GetPossession((uint)MyHero.ClickPossessionTID), PossessionItemPreviewModule.Open);
        PossessionItemPreviewModule.RefreshBoth();
    }

    public override void OnSelectItemPreview(SelectItemData selectData) =>
        PossessionItemPreviewModule.Open(selectData.IDX);

    public override void OnEquipUpdate(List<long> itemList)
    {
        base.OnEquipUpdate(itemList);
        PossessionItemPreviewModule.CloseBoth();
        m_slots.ShowEquipEffects(itemList);
    }
}
