using Rules.Model;
using Sorted = System.Linq.IOrderedEnumerable<Rules.Model.ItemData>;

namespace Game.UI.Inventory;

// Each order decides by one key, and leaves ties to the next.
public sealed partial class InventoryScrollModule
{
    public static IEnumerable<ItemData> ItemSort(IEnumerable<ItemData> items, SortType order) => order switch
    {
        SortType.NEW => BaseSort(items, first: [.. Now.GetNewItemIDXs]),
        SortType.BASE => BaseSort(items, first: []),
        SortType.UPGRADE => GradeSortReverse(items),
        SortType.PROPERTY => PropertySort(items.OrderBy(_ => 0)),
        SortType.STAT => StatSort(items.OrderBy(_ => 0)),
        SortType.GET => GetSort(items.OrderBy(_ => 0)),
        _ => items,
    };

    /// <summary>What the hero wears, what spirits wear, the rest.</summary>
    /// <param name="first">These come before all, unless they are worn.</param>
    static Sorted BaseSort(IEnumerable<ItemData> items, HashSet<long> first)
    {
        return GradeSort(items.OrderBy(GroupOf));

        int GroupOf(ItemData item)
        {
            if (item.isEquip)
                return 1;
            if (item.possession_Idx != 0)
                return 2;
            return first.Contains(item.item_idx) ? 0 : 3;
        }
    }

    static Sorted GradeSort(Sorted items) => EnchantSort(items.ThenByDescending(item => item.grade));
    static Sorted GradeSortReverse(IEnumerable<ItemData> items) => EnchantSort(items.OrderBy(item => item.grade));
    static Sorted EnchantSort(Sorted items) => EquipTypeSort(items.ThenByDescending(item => item.level));
    static Sorted EquipTypeSort(Sorted items) => PropertySort(items.ThenBy(item => item.context.m_eSubClass));
    static Sorted PropertySort(Sorted items) => StatSort(items.ThenByDescending(item => item.context.m_eAttribute));
    static Sorted StatSort(Sorted items) => GetSort(items.ThenByDescending(item => item.value));
    static Sorted GetSort(Sorted items) => items.ThenBy(item => item.item_idx);
}
