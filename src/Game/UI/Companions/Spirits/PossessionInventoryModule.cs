using Engine.Core;
using Engine.UI;
using Game.App;
using Game.Model;
using Game.UI.Framework;
using Game.UI.Inventory;
using OvrinCommon;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Companions;

/// <summary>The panel in which a spirit's gear is chosen. Its list can grow over the whole screen.</summary>
public sealed class PossessionInventoryModule : Component
{
    const float LargeWidth = 1240;

    [Content] PossessionInventoryScrollModule m_scrollCurrentModule = new();
    [Content] TabRow m_tabs;
    [Content] RectTransform m_listPanel;
    [Content] GameObject m_btnSmallChange, m_btnLargeChange;

    float smallWidth;
    bool m_bIsLargeScroll;

    protected override void OnCreate()
    {
        smallWidth = m_listPanel.SizeDelta.X;
        m_tabs.Listen<InventoryType>(OnUIToggleTab);
    }

    void OnUIToggleTab(InventoryType tab)
    {
        m_scrollCurrentModule.SetTab(tab);
        OnRefresh();
    }

    public void Initialize()
    {
        GameObject.SetActive(true);
        m_scrollCurrentModule.OnEnter();
        m_scrollCurrentModule.SetTab(InventoryType.WEAPON);
        OnRefresh();
    }

    public void OnRefresh()
    {
        m_listPanel.SizeDelta = m_listPanel.SizeDelta with { X = m_bIsLargeScroll ? LargeWidth : smallWidth };
        m_btnSmallChange.SetActive(m_bIsLargeScroll);
        m_btnLargeChange.SetActive(!m_bIsLargeScroll);
        m_tabs.Show(m_scrollCurrentModule.Tab);
        m_scrollCurrentModule.OnRefresh();
    }

    public void OnClickChangeScrollSize()
    {
        m_bIsLargeScroll = !m_bIsLargeScroll;
        OnRefresh();
    }

    protected override void OnFrame() => m_scrollCurrentModule.OnUpdate();
}

/// <summary>The pieces that the picked spirit may wear, those of any spirit first.</summary>
public sealed class PossessionInventoryScrollModule : BagList<ItemData, InventoryType, PossessionInventoryScrollModule.SelectMode>
{
    public enum SelectMode { Default, MultiSelectLock, MultiSelectUnLock }

    protected override (SelectMode Lock, SelectMode Unlock) LockModes =>
        (SelectMode.MultiSelectLock, SelectMode.MultiSelectUnLock);

    protected override uint NoneYetText => 214090010;

    protected override Action<SelectItemData>? EventOfMode(GameProxy bus) => null;

    protected override IEnumerable<ItemData> GetScrollList() =>
        from item in MyHero.GetItemTypes.GetValueOrDefault(Tab, [])
        where FitsSpirit(item) && FitsLockMode(item.isLock)
        orderby item.possession_Idx == 0, item.grade descending, item.context.m_eSubClass,
            item.context.m_eAttribute descending, item.value descending, item.item_idx
        select item;

    /// <summary>Spirits wear nothing above their grade, and nothing that the hero wears in any preset.</summary>
    static bool FitsSpirit(ItemData item) =>
        item.grade <= MyHero.GetPossession((uint)MyHero.ClickPossessionTID)?.Grade
        && item.context.m_ePossessionEquipSlot != PossessionMonsterEquipSlot.NONE
        && (item.preSetBit & ~(int)ITEM_PRESET.Possession) == 0;
}
