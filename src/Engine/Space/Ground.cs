using System.Numerics;
using Engine.Core;

namespace Engine.Space;

/// <summary>
/// A flat piece of the ground on which agents can stand, in its object's place and slant. Where pieces lie over each
/// other, seen from above, the later one counts.
/// </summary>
public sealed class Ground : Component
{
    /// <summary>Width (x) and depth (z) around the object's place.</summary>
    public Vector2 Size = new(10);

    /// <summary>4 for a rectangle, more for something round.</summary>
    public int Corners = 4;

    /// <summary>Corners (x z) in their order round the piece, for one of any other form.</summary>
    public List<Vector2> Outline = [];

    /// <summary>0 to 31. Agents choose by it where they walk.</summary>
    public int Area;

    /// <summary>Takes the ground away instead, for a wall or a pillar.</summary>
    public bool IsHole;

    protected override void OnEnable() => World.Current.Service<NavService>().Add(this);

    protected override void OnDisable() => World.Current.Service<NavService>().Remove(this);

    /// <summary>Its corners seen from above, going round against the clock.</summary>
    internal List<Vector2> Footprint()
    {
        var corners = new List<Vector2>();
        if (Outline.Count > 0)
            corners.AddRange(Outline);
        else if (Corners == 4)
            corners.AddRange([-Size / 2, new(Size.X / 2, -Size.Y / 2), Size / 2, new(-Size.X / 2, Size.Y / 2)]);
        else
            for (var i = 0; i < Corners; i++)
            {
                var (sin, cos) = MathF.SinCos(2 * MathF.PI * i / Corners);
                corners.Add(new Vector2(cos, sin) * Size / 2);
            }
        for (var i = 0; i < corners.Count; i++)
        {
            var point = Transform.TransformPoint(new(corners[i].X, 0, corners[i].Y));
            corners[i] = new(point.X, point.Z);
        }
        if (Polygons.SignedArea(corners) < 0)
            corners.Reverse();
        return corners;
    }

    /// <summary>How it rises: the height at (x, z) is X x + Y z + Z.</summary>
    internal Vector3 Slope()
    {
        var up = Transform.Up;
        var at = Transform.Position;
        return new(-up.X / up.Y, -up.Z / up.Y, at.Y + (up.X * at.X + up.Z * at.Z) / up.Y);
    }

    [ContentRule]
    static void IsSound(Ground ground, ContentReport report)
    {
        if (ground.Area is < 0 or > 31)
            report.Add($"an area is 0 to 31, not {ground.Area}");
        if (ground.Transform.Up.Y < 0.5f)
            report.Add("it is steeper than anybody can stand on");
        if (Polygons.Crosses(ground.Footprint()))
            report.Add("its outline crosses itself");
    }
}
