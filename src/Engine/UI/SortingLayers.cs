namespace Engine.UI;

/// <summary>What is drawn over what in the UI, whatever its order: these layers, from back to front.</summary>
public static class SortingLayers
{
    public static readonly IReadOnlyList<string> Names =
        ["Default", "Hud", "Static", "Dynamic", "Top", "High", "Tutorial", "Message", "Prevent"];

    /// <summary>The place of a layer; one that nobody knows is the first.</summary>
    public static int Find(string name)
    {
        for (var i = 0; i < Names.Count; i++)
            if (Names[i] == name)
                return i;
        return 0;
    }
}
