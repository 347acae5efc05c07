using Engine.Core;
using Engine.UI;

namespace Game.UI.Framework;

/// <summary>Toggles that stand for tabs: whether one is on decides about all that belongs to its tab.</summary>
[Record]
public sealed class ToggleController
{
    public readonly record struct ToggleItem(int ToggleID, Toggle Toggle);

    [Content] Toggle[] toggleGroup = [];
    ToggleItem[] toggleItemList = [];

    /// <summary>Names the tabs of the toggles, in their order. Ignored if there are not as many.</summary>
    public void MatchToggle(int[] groupID)
    {
        if (groupID.Length == toggleGroup.Length)
            toggleItemList = [.. groupID.Zip(toggleGroup, (id, toggle) => new ToggleItem(id, toggle))];
    }

    /// <summary>Until tabs are named, everything passes.</summary>
    public bool CheckToggle(int toggleID)
    {
        foreach (var item in toggleItemList)
            if (item.ToggleID == toggleID)
                return item.Toggle.IsOn;
        return toggleItemList.Length == 0;
    }
}
