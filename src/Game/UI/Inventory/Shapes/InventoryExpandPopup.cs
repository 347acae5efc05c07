using Engine.Core;
using Engine.UI;
using Game.App;
using Game.UI.Framework;
using OvrinCommon;
using OvrinProtocol;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Inventory;

/// <summary>More room in one of the bags, for cash. It is opened with an <see cref="EXPAND_INVENTORY_TYPE"/>.</summary>
public sealed class InventoryExpandPopup : UIPopup
{
    const uint NoLarger = 200020085, SoManyMore = 200020086;

    [Content] Text m_txtCurrentSlotCount, m_txtResultslotCount;
    [Content] ExtendedButton m_btnConfrim;

    EXPAND_INVENTORY_TYPE m_expandType;
    int m_inventoryCount, steps;

    int m_useCash => steps * Bags.CashForStep;
    int m_inventoryResultSlot => Bags.SlotsAfter(m_inventoryCount, steps);

    public override PopupUIType GetPopupUIType() => PopupUIType.LobbyInventoryExpand;

    public static void Open(EXPAND_INVENTORY_TYPE bag) =>
        Bus?.ShowHighPopupUI(PopupUIType.LobbyInventoryExpand, bag);

    protected override void OnShowPopup(object? obj)
    {
        m_expandType = (EXPAND_INVENTORY_TYPE)obj!;
        SetInfo();
    }

    public void OnClickAddCash()
    {
        if (!Refuse.Cash(m_useCash + Bags.CashForStep)
            && !Refuse.Briefly(m_inventoryResultSlot >= Bags.MostSlots, NoLarger))
            SetResultSlotCount(steps + 1);
    }

    public void OnClickSubtractCash() => SetResultSlotCount(Math.Max(1, steps - 1));

    public void OnClickInventoryExpand()
    {
        if (Refuse.Briefly(m_inventoryCount >= Bags.MostSlots, NoLarger))
            OnClickHidePopupUI();
        else
            Web?.ReqExpandInventory(m_expandType, steps);
    }

    public override void OnResExpandInventory()
    {
        var before = m_inventoryCount;
        SetInfo();
        if (m_inventoryCount >= Bags.MostSlots)
            OnClickHidePopupUI();
        MessagePopupExtension.SystemDlg(TemplateExtension.GetTextFormat(SoManyMore, m_inventoryCount - before));
    }

    // It would stand over the shop.
    public override void OnResEnterPurchaseShop(ShopType shopType) => OnClickHidePopupUI();

    public override void OnRequestFailed(MsgID id, ErrorCode code)
    {
        if (code == ErrorCode.ExpandInventoryNoMore)
            OnClickHidePopupUI();
    }

    void SetInfo()
    {
        m_inventoryCount = MyHero.GetBag(m_expandType).Slots;
        SetResultSlotCount(1);
    }

    void SetResultSlotCount(int count)
    {
        steps = count;
        m_txtCurrentSlotCount.Value = m_inventoryCount.ToString();
        m_txtResultslotCount.Value = m_inventoryResultSlot < Bags.MostSlots
            ? $"<color=white>{m_inventoryResultSlot}</color>"
            : $"<color=red>(MAX) {m_inventoryResultSlot}</color>";
        m_btnConfrim.SetPrice(MoneyType.CASH, m_useCash);
        m_btnConfrim.interactable = VezDataManager.User.cash_point >= m_useCash;
    }
}
