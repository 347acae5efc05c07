using Engine.Core;
using Engine.UI;
using Game.UI.Framework;

namespace Game.UI.Inventory;

/// <summary>Proposes the strongest piece for each slot, and puts them all on at once.</summary>
public sealed class InventoryItemAutoEquipPopup : UIPopup
{
    const int MostInRow = 5;

    [Content] List<EquipSlotItem> m_listSlot = [];
    [Content] GameObject m_goNotic, m_goAutoEquipList;
    [Content] Grid m_cGrid;

    List<long> m_listEquipItemIdx = [];

    public override PopupUIType GetPopupUIType() => PopupUIType.LobbyAutoEquipItemPopup;

    protected override void OnShowPopup(object? obj)
    {
        var free = MyHero.item_inventory.Values.Where(item => item.possession_Idx == 0);
        var better = MyHero.GetPrimeItems(free.Select(item => item.item_idx));
        m_listEquipItemIdx = [];
        foreach (var slot in m_listSlot)
        {
            slot.Show(better.TryGetValue(slot.m_eSlotType, out var item));
            if (item == null)
                continue;
            slot.SetInfo(item);
            m_listEquipItemIdx.Add(item.item_idx);
        }
        m_cGrid.Columns = Math.Clamp(m_listEquipItemIdx.Count, 1, MostInRow);
        m_goNotic.SetActive(m_listEquipItemIdx.Count == 0);
        m_goAutoEquipList.SetActive(m_listEquipItemIdx.Count > 0);
    }

    public void OnClickAutoEquipItems()
    {
        Web?.ReqEquipItem(m_listEquipItemIdx, true, MyHero.SelectPresetId);
        OnClickHidePopupUI();
    }
}
