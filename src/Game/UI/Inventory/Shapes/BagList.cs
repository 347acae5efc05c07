using Game.App;
using Game.Model;
using Game.UI.Framework;

namespace Game.UI.Inventory;

/// <summary>The list of a bag: one tab of it in one order, and a mode that says what is listed and what a click means.</summary>
/// <typeparam name="TMode">Its first member is that of browsing.</typeparam>
public abstract class BagList<T, TTab, TMode> : BaseInventoryModule<T>, IBagList where TTab : struct, Enum where TMode : struct, Enum
{
    const uint NothingFits = 207090001;

    public TTab Tab { get; private set; }
    public TMode Mode { get; private set; }
    public bool IsBrowsing => Mode.Equals(default(TMode));
    public virtual bool IsTabFixed => !IsBrowsing && !IsLocking;

    Enum IBagList.Tab => Tab;

    SortType IBagList.Order => m_sortType;

    protected SortType m_sortType = SortType.BASE;

    /// <summary>Where the player was before a work with the list began.</summary>
    float browsedTo;

    /// <summary>The order that the player has chosen last. A work may begin in its own.</summary>
    SortType chosenOrder = SortType.BASE;

    protected abstract (TMode Lock, TMode Unlock) LockModes { get; }

    /// <summary>What an empty list says while the player browses: where such things come from.</summary>
    protected abstract uint NoneYetText { get; }

    protected override uint EmptyText => IsBrowsing ? NoneYetText : NothingFits;

    bool IsLocking => Mode.Equals(LockModes.Lock) || Mode.Equals(LockModes.Unlock);

    public override void OnEnter()
    {
        base.OnEnter();
        Browse();
    }

    public void SetTab(TTab tab)
    {
        if (!tab.Equals(Tab))
            BeginAnew();
        Tab = tab;
    }

    public void SetSortType(SortType eSortType)
    {
        m_sortType = chosenOrder = eSortType;
        BeginAnew();
    }

    void BeginAnew()
    {
        browsedTo = 0;
        Rewind();
    }

    /// <summary>Nothing is chosen yet. Who goes back to browsing is where they were.</summary>
    /// <param name="order">Holds until the player chooses another; none for the player's own.</param>
    public void SetSelectMode(TMode eMode, SortType? order = null)
    {
        if (IsBrowsing)
            browsedTo = Place;
        if (!eMode.Equals(Mode))
            Rewind(eMode.Equals(default(TMode)) ? browsedTo : 0);
        Mode = eMode;
        m_sortType = order ?? chosenOrder;
        HideAllMultiSelect();
    }

    public void Browse() => SetSelectMode(default);

    public void ChooseToLock(bool isLock) => SetSelectMode(isLock ? LockModes.Lock : LockModes.Unlock);

    public sealed override void OnSelectEvent(BaseScrollItem value)
    {
        if (Bus is not { } bus)
            return;
        var row = new SelectItemData { ID = value.ITEM_ID, IDX = value.ITEM_IDX, Type = KindOf(value) };
        if (IsBrowsing)
        {
            SetMultiTarget(row.IDX);
            RefreshMultiSelect();
        }
        if (IsLocking)
            bus.OnMultiSelectLock(row);
        else
            (EventOfMode(bus) ?? bus.OnSelectItemPreview)(row);
    }

    /// <summary>What a click raises in this mode; none for a preview.</summary>
    protected abstract Action<SelectItemData>? EventOfMode(GameProxy bus);

    protected virtual object? KindOf(BaseScrollItem row) => null;

    /// <summary>False for what is already as the player is about to make it.</summary>
    protected bool FitsLockMode(bool isLock) => !Mode.Equals(isLock ? LockModes.Lock : LockModes.Unlock);
}
