using Game.App;
using Game.Model;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Inventory;

/// <summary>The list of the hero's equipment.</summary>
public sealed partial class InventoryScrollModule : BagList<ItemData, InventoryType, InventoryScrollModule.SelectMode>
{
    public enum SelectMode
    {
        Default = 0,
        ItemStrengthen = 1,
        ItemPromotion = 2,
        ItemCombine = 3,
        MultiSelectSell = 4,
        MultiSelectDisassemble = 5,
        MultiSelectLock = 6,
        MultiSelectUnLock = 7,
        EquipUpgrade = 8,
    }

    /// <summary>
    /// Whether the player is held to this tab. After a combination, the next piece may be of any kind.
    /// </summary>
    public override bool IsTabFixed => base.IsTabFixed && (Mode != SelectMode.ItemCombine || GetMultiTarget() != 0);

    /// <summary>The row of the only kind of piece that is listed, for crafting; 0 for a tab.</summary>
    uint onlyID;

    protected override (SelectMode Lock, SelectMode Unlock) LockModes =>
        (SelectMode.MultiSelectLock, SelectMode.MultiSelectUnLock);
    protected override uint NoneYetText => onlyID != 0 ? 207090032u : 207090002u;

    /// <summary>Lists the copies of one piece that could go into a recipe.</summary>
    public void ShowManufactureItem(uint itemID)
    {
        onlyID = itemID;
        SetSortType(SortType.BASE);
        OnRefresh();
    }

    public static IEnumerable<ItemData> GetManufactureItems(uint id) =>
        MyHero.item_inventory.Values.Where(item => item.item_id == id && IsSpare(item));

    /// <summary>The tutorial finds a row by its name.</summary>
    public override void OnSetInfoEvent(BaseScrollItem value)
    {
        if (value is not InvenScrollItem { ItemData: { } item } row)
            return;
        row.GameObject.Name = NameForLessons(item);
        ScrollItemSetting(row, item);
    }

    string NameForLessons(ItemData item)
    {
        if (Mode == SelectMode.ItemCombine
            && MyHero.GetItem(GetMultiTarget()) is { } target
            && ItemCombineModule.Fits(target, item))
            return "TwinPiece";
        if (ItemCombineModule.IsPossibleWith(item))
            return "TopPiece";
        return item.isEquip ? "WornPiece" : "SparePiece";
    }

    /// <summary>What can't be combined with the target is dimmed.</summary>
    void ScrollItemSetting(InvenScrollItem row, ItemData item)
    {
        if (Mode == SelectMode.ItemCombine && MyHero.GetItem(GetMultiTarget()) is { } target)
            row.SetInactive(item.context.m_eSubClass != target.context.m_eSubClass || item.grade != target.grade);
    }

    protected override IEnumerable<ItemData> GetScrollList() => ItemSort(
        onlyID != 0 ? GetManufactureItems(onlyID) : GetInvenTypeDataList(Tab).Where(IsListed), m_sortType);

    protected override Action<SelectItemData>? EventOfMode(GameProxy bus) => Mode switch
    {
        SelectMode.ItemStrengthen => bus.OnSelectStrengthenItem,
        SelectMode.ItemCombine => bus.OnSelectCombineEquipMaterial,
        SelectMode.EquipUpgrade => bus.OnSelectUpgradeEquipMaterial,
        _ => null,
    };

    bool IsListed(ItemData item) => Mode switch
    {
        SelectMode.ItemCombine =>
            IsSpare(item) && item.level >= Forge.TopLevel && item.grade < (int)GradeType.GRADE_ANCIENT,
        SelectMode.MultiSelectSell or SelectMode.MultiSelectDisassemble =>
            !item.isEquip && !item.isLock && item.possession_Idx == 0,
        SelectMode.EquipUpgrade => IsSpare(item) && item.item_idx != GetMultiTarget() && item.context.m_iEnchantExp > 0,
        _ => FitsLockMode(item.isLock),
    };

    /// <summary>Nobody wears it in any preset, and it is not locked.</summary>
    public static bool IsSpare(ItemData item) =>
        item is { equipped: false, possession_Idx: 0, preSetBit: 0, isLock: false };

    static List<ItemData> GetInvenTypeDataList(InventoryType invenType) =>
        MyHero.GetItemTypes.GetValueOrDefault(invenType, []);
}
