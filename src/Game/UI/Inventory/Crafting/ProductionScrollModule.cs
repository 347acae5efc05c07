using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Inventory;

/// <summary>The recipes of a tab. Those that can be made come first.</summary>
public sealed class ProductionScrollModule : BaseInventoryModule<ProductionData>
{
    public CraftSubType m_eCraftType { get; set; }

    /// <summary>Whether it also lists the recipes that can't be made now.</summary>
    public bool m_bIsSortAll { get; set; } = true;

    public override void OnSelectEvent(BaseScrollItem value)
    {
        SetMultiTarget(value.ITEM_IDX);
        RefreshMultiSelect();
        Bus?.OnSelectManufactureItem(((ProductionScrollItem)value).Data);
    }

    /// <summary>Something was made. The rows stay where they are, under the player's eyes.</summary>
    public void OnRefreshManufacture()
    {
        OnScrollRefresh();
        RefreshMultiSelect();
    }

    protected override IEnumerable<ProductionData> GetScrollList() =>
        from recipe in MyHero.GetProductionDataList(m_eCraftType)
        let isMake = ProductionUtil.IsMake(recipe)
        where recipe.MakeItemEntity.ID != 0 && (m_bIsSortAll || isMake)
        orderby isMake descending, recipe.ID
        select recipe;
}
