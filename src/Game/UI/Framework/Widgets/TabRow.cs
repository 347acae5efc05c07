using Engine.Core;

namespace Game.UI.Framework;

/// <summary>The tabs below it, each named after the member of an enumeration that it stands for.</summary>
public sealed class TabRow : Component
{
    readonly List<(Enum Id, TabToggle Tab)> tabs = [];
    bool isSilent;

    /// <summary>Says who hears of the tab that was chosen. A later listener takes the place of the one before.</summary>
    /// <param name="chosen">Hears what the player chooses.</param>
    public void Listen<T>(Action<T> chosen) where T : struct, Enum
    {
        tabs.Clear();
        foreach (var tab in GameObject.GetAllBelow<TabToggle>(inactive: true))
        {
            var id = Enum.Parse<T>(tab.Name);
            tabs.Add((id, tab));
            tab.OnTabSwitched = (_, isOn) =>
            {
                if (isOn && !isSilent)
                    chosen(id);
            };
        }
    }

    /// <summary>Marks a tab; nobody hears of it.</summary>
    public void Show(Enum id)
    {
        isSilent = true;
        foreach (var (own, tab) in tabs)
            tab.IsOn = own.Equals(id);
        isSilent = false;
    }

    /// <param name="id">The only one that can be chosen; none for all.</param>
    public void KeepTo(Enum? id)
    {
        foreach (var (own, tab) in tabs)
            tab.Interactable = id == null || own.Equals(id);
    }

    /// <summary>Shows only some of the tabs.</summary>
    public void Offer<T>(Func<T, bool> isOffered) where T : struct, Enum =>
        tabs.ForEach(tab => tab.Tab.Show(isOffered((T)tab.Id)));

    /// <summary>Puts a dot on those behind which something waits.</summary>
    public void Badge<T>(Func<T, bool> waits) where T : struct, Enum =>
        tabs.ForEach(tab => tab.Tab.SetBadgeActive(waits((T)tab.Id)));
}
