using Engine.Core;
using Engine.UI;
using Game.Model;
using Game.Render;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Inventory;

/// <summary>One of the places in which a hero or a spirit wears a piece. Widgets that its template lacks are left out.</summary>
public sealed class EquipSlotItem : Component, IPointerClick
{
    [Content] public InventoryType m_eInvenType;
    [Content] public ItemEquipSlotType m_eSlotType;
    [Content] public PossessionMonsterEquipSlot m_ePossessionSlotType;

    /// <summary>What is in it; it lies over the empty ground.</summary>
    [Content] InvenScrollItem m_item;

    [Content] Text? m_cTitleText;

    /// <summary>Says that it is better than what is worn.</summary>
    [Content] GameObject? m_goUpImage;

    Action<InventoryType, ItemEquipSlotType, PossessionMonsterEquipSlot>? action;

    public ItemData? m_itemData { get; private set; }

    /// <param name="action">Hears of clicks.</param>
    public void SetInfo(Action<InventoryType, ItemEquipSlotType, PossessionMonsterEquipSlot>? action, bool isRefresh)
    {
        this.action = action;
        if (isRefresh)
            Refresh();
    }

    /// <summary>Shows a piece that is proposed for it.</summary>
    public void SetInfo(ItemData itemData)
    {
        Refresh(itemData);
        m_goUpImage.Show(true);
    }

    /// <summary>Shows what the hero wears there.</summary>
    public void Refresh() => Refresh(MyHero.GetEquipItemData(m_eSlotType));

    public void Refresh(ItemData? itemData)
    {
        m_itemData = itemData;
        m_item.Show(itemData != null);
        m_item.SetInfo(itemData);
        m_item.SetUse(false);
        m_cTitleText.SetText(itemData?.context.m_uNameStringTIDRef ?? 0);
        m_goUpImage.Show(false);
    }

    /// <summary>Marks a piece that would give more than the worn one.</summary>
    public void CheckOptionGap(ItemData itemData) => m_item.CheckOptionGap(itemData, MidpointRounding.ToZero);

    public void Clear()
    {
        Refresh(null);
        action = null;
    }

    public void ShowEquipEffect(ItemEquipSlotType slotType)
    {
        if (slotType == m_eSlotType)
            PlayEffect(slotType == ItemEquipSlotType.TITLE ? "Fx/UI_FX_ItemTitleEquip" : "Fx/UI_FX_ItemEquip");
    }

    public void ShowPossessionEquipEffect(PossessionMonsterEquipSlot slotType)
    {
        if (slotType == m_ePossessionSlotType)
            PlayEffect("Fx/UI_FX_ItemEquip");
    }

    public void OnPointerClick(PointerEvent e)
    {
        if (Screens.GetTouchedPopup() is PopupUIType.LobbyPossessionPopupUI or PopupUIType.LobbyPossessionInfo)
        {
            var hero = MyHero;
            if (hero.ClickPossessionTID == 0)
                return;
            if (hero.GetPossession((uint)hero.ClickPossessionTID) is { IsSommon: true } spirit && Bus is { } bus)
            {
                bus.ShowPopupUI(PopupUIType.LobbyPossessionSubPopupUI);
                bus.OnPossessionInventory(spirit);
            }
        }
        action?.Invoke(m_eInvenType, m_eSlotType, m_ePossessionSlotType);
    }

    void PlayEffect(string path) => VezEffectManager.Instance.PlayUIEffect(path, Transform, 1);
}
