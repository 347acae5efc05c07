using Game.UI.Framework;
using Rules.Model;

namespace Game.UI.Inventory;

/// <summary>An entry of the codex. It is dark until the hero has had it.</summary>
public sealed class ItemCollectionScrollItem : ThingTile
{
    protected override void Draw(object? data)
    {
        if (data is not ItemCollectionDataSet.ItemCollectionData entry)
            return;
        Draw(0, entry.ItemID, entry.iconPath, entry.eGradeType, attribute: entry.eAttribute);
        SetInactive(!entry.IsGet);
    }
}
