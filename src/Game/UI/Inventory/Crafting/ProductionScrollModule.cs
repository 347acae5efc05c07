using Game.App;
using Game.Model;
using Game.Tables;
using Game.UI.Framework;

namespace Game.UI.Inventory;

/// <summary>The recipes of a tab. Those that can be made come first.</summary>
public sealed class ProductionScrollModule : BaseInventoryModule<ProductionData>
{
    public CraftSubType CraftType { get; set; }

    /// <summary>Also those that can't be made now.</summary>
    public bool IsSortAll { get; set; } = true;

    public override void OnSelectEvent(BaseScrollItem value)
    {
        SetMultiTarget(value.ITEM_IDX);
        RefreshMultiSelect();
        VezProxyManager.GetGameProxy()?.OnSelectManufactureItem(((ProductionScrollItem)value).Data);
    }

    protected override IEnumerable<ProductionData> GetScrollList() =>
        from recipe in VezDataManager.Hero.GetProductionDataList(CraftType)
        let isMake = ProductionUtil.IsMake(recipe)
        where recipe.MakeItemEntity.ID != 0 && (IsSortAll || isMake)
        orderby isMake descending, recipe.ID
        select recipe;
}
