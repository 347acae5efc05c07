using Game.UI.Framework;
using Rules.Model;

namespace Game.UI.Inventory;

/// <summary>The lines of a page of the codex.</summary>
public sealed class ItemCollectionScrollModule : BaseInventoryModule<ItemCollectionDataSet>
{
    List<ItemCollectionDataSet> m_scrollList = [];

    public void SetScrollDataList(List<ItemCollectionDataSet> lines)
    {
        m_scrollList = lines;
        OnRefresh();
    }

    public override void OnSelectEvent(BaseScrollItem value) => Bus?.OnSelectItemPreview(new() { ID = value.ITEM_ID });

    protected override IEnumerable<ItemCollectionDataSet> GetScrollList() => m_scrollList;
}
