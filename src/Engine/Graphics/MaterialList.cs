using Engine.Core;

namespace Engine.Graphics;

/// <summary>
/// The materials of a renderer, and which of them are copies of its own. A copy of the renderer gets copies of those.
/// </summary>
sealed class MaterialList : ICopied
{
    readonly List<Material> own = [];

    public Material[] All { get; set; } = [];

    /// <summary>One of the materials, made a copy of the renderer's own if it isn't yet.</summary>
    public Material Own(int index)
    {
        var material = All[index];
        if (own.Contains(material))
            return material;
        var copy = new Material(material);
        own.Add(copy);
        All = [.. All[..index], copy, .. All[(index + 1)..]]; // whoever gave the old list may go on using it
        return copy;
    }

    void ICopied.CopyFrom(ICopied other)
    {
        var from = (MaterialList)other;
        All = from.All;
        for (var i = 0; i < All.Length; i++)
            if (from.own.Contains(All[i]))
                Own(i);
    }
}
