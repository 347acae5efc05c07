using Game.UI.Framework;

namespace Game.UI.Inventory;

/// <summary>The orders of a bag's list.</summary>
public enum SortType
{
    NEW = 0,
    BASE = 1,
    PROPERTY = 2,
    STAT = 3,
    GET = 4,
    UPGRADE = 5,
}

/// <summary>What a <see cref="BagPopup"/> and its panels need of a list, whatever it holds.</summary>
public interface IBagList : IModuleUI
{
    Enum Tab { get; }

    /// <summary>A click on a row only shows what it is.</summary>
    bool IsBrowsing { get; }

    /// <summary>What is being chosen can only be found on this tab.</summary>
    bool IsTabFixed { get; }

    /// <summary>Ends whatever was being chosen.</summary>
    void Browse();

    /// <summary>Lists only what can be locked, or unlocked.</summary>
    void ChooseToLock(bool isLock);

    /// <summary>The order of what is listed now.</summary>
    SortType Order { get; }

    void SetSortType(SortType eSortType);
    void ToggleMultiSelect(long idx);
    List<long> GetListMultiSelect();
    long GetMultiTarget();
    void SetMultiTarget(long idx);
    void HideAllMultiSelect();
    void RefreshMultiSelect();
}
