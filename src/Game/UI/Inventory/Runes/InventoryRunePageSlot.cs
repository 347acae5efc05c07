using Engine.Core;
using Engine.UI;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Inventory;

/// <summary>A place on a page, for a rune of one colour.</summary>
public sealed class InventoryRunePageSlot : Component, IPointerClick
{
    [Content] Image m_goOffBackground;
    [Content] InvenScrollRune m_rune;

    /// <summary>Seen while the rune that waits can go here.</summary>
    [Content] GameObject m_goEquipEnableImage;

    [Content] EffectSpot m_effect;

    long m_lIdx;

    public int SlotIndex { get; private set; }
    public bool IsLit => m_goEquipEnableImage.ActiveSelf;

    /// <param name="colour">NONE for a slot that the page doesn't have.</param>
    public void SetInfo(int index, RuneEquipSlot colour, RuneData? rune, bool isLit)
    {
        GameObject.SetActive(colour != RuneEquipSlot.NONE);
        if (colour == RuneEquipSlot.NONE)
            return;
        SlotIndex = index;
        m_lIdx = rune?.rune_idx ?? 0;
        var name = colour switch { RuneEquipSlot.RED => "Red", RuneEquipSlot.BLUE => "Blue", _ => "Yellow" };
        CommonUtil.SetIcon($"UI/UI_Common/Ui_Icon_Rune_{name}", m_goOffBackground);
        m_goEquipEnableImage.SetActive(isLit);
        m_rune.Show(rune != null);
        m_rune.SetInfo(rune);
        m_rune.SetUse(false);
        if (rune is not { IsNewEquip: true })
            return;
        rune.IsNewEquip = false;
        m_effect.Play();
    }

    public void OnPointerClick(PointerEvent e)
    {
        if (IsLit)
            Bus?.OnSelectRuneSlot(SlotIndex);
        else if (m_lIdx != 0)
            Bus?.OnSelectItemPreview(new() { IDX = m_lIdx });
    }
}
