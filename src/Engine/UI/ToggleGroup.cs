using Engine.Core;

namespace Engine.UI;

/// <summary>Toggles of which at most one is on.</summary>
[UsesRect]
public sealed class ToggleGroup : Component
{
    /// <summary>Whether a player can switch the last one off. Code always can.</summary>
    public bool AllowsNone;

    [Content] internal readonly List<Toggle> Members = [];

    /// <summary>The one that is on, or none.</summary>
    public Toggle? Active => Members.Find(static m => m && m.IsOn);

    public void AllOff()
    {
        foreach (var member in Members.ToArray())
            if (member)
                member.IsOn = false;
    }

    internal void Join(Toggle toggle)
    {
        if (!Members.Contains(toggle))
            Members.Add(toggle);
    }

    /// <summary>Called before a toggle goes on, so that listeners hear first that the other one is off.</summary>
    internal void TurnOthersOff(Toggle next)
    {
        foreach (var member in Members.ToArray())
            if (member && member != next)
                member.IsOn = false;
    }
}
