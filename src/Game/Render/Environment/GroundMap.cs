using System.Numerics;
using Engine.Core;
using Engine.Graphics;
using Engine.Space;

namespace Game.Render;

/// <summary>Tells shaders where a stage has ground, so that what is drawn on it ends with it.</summary>
public static class GroundMap
{
    // What is seen of a wall begins half a step behind where feet can stand.
    const float Beyond = 0.5f, Margin = 2, Finest = 0.25f;
    const int Most = 512;

    static readonly PropertyId map = "_GroundMap", place = "_GroundInfo";

    static Texture? current;

    /// <summary>Makes the map of the ground that is there now; without any, all counts as ground.</summary>
    public static void Draw()
    {
        EngineObject.Destroy(current);
        current = null;
        var mesh = NavMesh.Current;
        if (!mesh.IsEmpty)
        {
            var (lowest, highest) = mesh.Reach;
            var from = lowest - new Vector2(Margin);
            var size = highest - lowest + new Vector2(Margin * 2);
            var spot = Math.Max(Finest, Math.Max(size.X, size.Y) / Most);
            var width = (int)MathF.Ceiling(size.X / spot);
            var height = (int)MathF.Ceiling(size.Y / spot);
            var pixels = new byte[width * height * 4];
            foreach (var (i, share) in mesh.Survey(from, spot, width, height, Beyond).Index())
                pixels.AsSpan(i * 4, 4).Fill(share);
            current = new(width, height, pixels);
            Material.Shared.Set(place, new Vector4(from.X, from.Y, width * spot, height * spot));
        }
        Material.Shared.Set(map, current);
    }
}
