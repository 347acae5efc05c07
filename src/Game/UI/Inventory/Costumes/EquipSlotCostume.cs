using Engine.Core;
using Engine.UI;
using Game.Render;
using Game.UI.Framework;
using Rules.Tables;

namespace Game.UI.Inventory;

/// <summary>One of the places in which a hero wears a costume.</summary>
public sealed class EquipSlotCostume : Component, IPointerClick
{
    [Content] public ItemEquipSlotType m_eSlotType;

    /// <summary>What is in it; it lies over the empty ground.</summary>
    [Content] InvenScrollCostume m_costume;

    Action<ItemEquipSlotType>? action;

    /// <param name="action">Hears of clicks.</param>
    public void SetInfo(Action<ItemEquipSlotType>? action) => this.action = action;

    /// <summary>Shows what the hero wears there.</summary>
    public void CostumeRefresh() => SetCostumeInfo(MyHero.GetEquipCostume(m_eSlotType));

    public void SetCostumeInfo(Rules.Model.Costume? costume)
    {
        m_costume.Show(costume != null);
        m_costume.SetInfo(costume);
        m_costume.SetUse(false);
    }

    public void ShowEquipEffect(ItemEquipSlotType slotType)
    {
        if (slotType == m_eSlotType)
            VezEffectManager.Instance.PlayUIEffect("Fx/UI_FX_ItemEquip", Transform, 1);
    }

    public void OnPointerClick(PointerEvent e) => action?.Invoke(m_eSlotType);
}
