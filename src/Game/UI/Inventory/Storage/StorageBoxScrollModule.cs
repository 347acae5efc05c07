using Game.UI.Framework;
using Game.UI.Lobby;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Inventory;

/// <summary>The stacks of one category: what is new first, then by kind and grade.</summary>
public sealed class StorageBoxScrollModule : BaseInventoryModule<IStorable>
{
    public enum SelectMode
    {
        Default = 0,
        /// <summary>A click chooses a stack for sale, and doesn't show it.</summary>
        MultiSelectSell = 1,
    }

    const uint NoMaterials = 207090004, NoBoxes = 207090005;

    public StorageCategory Category { get; set; } = StorageCategory.MATERIAL;

    public SelectMode SelectType { get; set; }

    protected override uint EmptyText => Category == StorageCategory.MATERIAL ? NoMaterials : NoBoxes;

    public override void OnSelectEvent(BaseScrollItem value)
    {
        if (SelectType == SelectMode.MultiSelectSell)
            Bus?.OnMultiSelect(value);
        else
            Bus?.OnSelectItemPreview(new() { ID = value.ITEM_ID, IDX = value.ITEM_IDX });
    }

    protected override IEnumerable<IStorable> GetScrollList() => MyHero.GetStorablesByCategory(Category)
        .OrderByDescending(stack => VezBadgeManager.Instance.GetIsNewStorage(stack.ServerIdx))
        .ThenByDescending(stack => Tables.Storage.GetMaterialType(stack.TemplateId))
        .ThenByDescending(stack => stack.Grade)
        .ThenBy(stack => stack.TemplateId);
}
