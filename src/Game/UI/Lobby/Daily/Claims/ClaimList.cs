using Game.UI.Framework;

namespace Game.UI.Lobby;

/// <summary>A recycled list whose owner says what is in it. Its window is the cell Bag/List.</summary>
public sealed class ClaimList<T> : BaseInventoryModule<T>
{
    Func<IEnumerable<T>> getScrollData = static () => [];

    /// <summary>A row was clicked that hands itself to its list.</summary>
    public Action<BaseScrollItem>? Selected;

    /// <summary>Begins at the top with the next refresh.</summary>
    public void OnEnter(Func<IEnumerable<T>> entries)
    {
        getScrollData = entries;
        OnEnter();
    }

    public override void OnSelectEvent(BaseScrollItem value) => Selected?.Invoke(value);

    protected override IEnumerable<T> GetScrollList() => getScrollData();
}
