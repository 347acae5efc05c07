using Game.App;
using Game.Model;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Inventory;

/// <summary>The list of the hero's cores, a tab for each slot, and of the stones that strengthen them.</summary>
public sealed class CoreScrollModule : BagList<CoreScrollDataBase, CoreScrollItemType, CoreScrollModule.SelectMode>
{
    public enum SelectMode
    {
        Default = 0,
        Strengthen = 1,
        MultiSelectLock = 2,
        MultiSelectUnLock = 3,
    }

    const uint NoCores = 207090022, NoStones = 207090023;

    public override bool IsTabFixed => false;

    protected override (SelectMode Lock, SelectMode Unlock) LockModes =>
        (SelectMode.MultiSelectLock, SelectMode.MultiSelectUnLock);

    protected override uint NoneYetText => Tab == CoreScrollItemType.Material ? NoStones : NoCores;

    protected override uint EmptyText => Mode == SelectMode.Strengthen ? NoneYetText : base.EmptyText;

    protected override IEnumerable<CoreScrollDataBase> GetScrollList()
    {
        if (Tab == CoreScrollItemType.Material)
            return Mode > SelectMode.Strengthen
                ? []
                : MyHero.GetMaterials<ItemCoreEnchantMaterial>(MaterialMainType.CORE_ENCHANT)
                    .Select(CoreScrollDataBase.Create);
        return from core in MyHero.CoreInventory.Values
               where core.Context != null && core.CoreSlotType == (int)Tab && FitsLockMode(core.LockFlag)
               orderby core.Equipped descending, core.Level descending
               select CoreScrollDataBase.Create(core);
    }

    protected override Action<SelectItemData>? EventOfMode(GameProxy bus) =>
        Mode == SelectMode.Strengthen ? bus.OnSelectStrengthenItem : null;

    protected override object KindOf(BaseScrollItem row) => ((InvenScrollCore)row).m_eItemType;
}
