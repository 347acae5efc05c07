namespace Game.UI.Framework;

/// <summary>A list that is handed its entries. Rows that should be as wide as it stand in its cell with top="HEIGHT".</summary>
public class ListModule<T> : BaseInventoryModule<T>
{
    List<T> data = [];

    /// <param name="keepsPlace">The player stays where they have scrolled to.</param>
    public void Show(List<T> entries, bool keepsPlace = false)
    {
        data = entries;
        if (!keepsPlace)
            Rewind();
        base.OnRefresh();
    }

    protected override IEnumerable<T> GetScrollList() => data;
}
