namespace Game.UI.Framework;

/// <summary>A row of tabs that are known by their numbers.</summary>
public static class TabToggles
{
    /// <summary>Gives tabs their numbers, and one listener, who hears the number of each that goes on.</summary>
    public static void Number(this List<TabToggle> tabs, int first, Action<int> onChosen)
    {
        for (var i = 0; i < tabs.Count; i++)
        {
            tabs[i].SetTabID(first + i);
            tabs[i].OnTabSwitched = (tab, isOn) =>
            {
                if (isOn)
                    onChosen(tab.TabID);
            };
        }
    }

    /// <summary>Switches on the tab of a number. Its listener hears of it even if it was on.</summary>
    public static void Choose(this List<TabToggle> tabs, int id)
    {
        foreach (var tab in tabs)
            tab.IsOn = false;
        tabs.Find(tab => tab.TabID == id)!.IsOn = true;
    }
}
