using System.Numerics;
using Engine.Core;

namespace Game.Stage;

/// <summary>How a hall is reached. A passage between two heights is a stair.</summary>
public enum WayKind { Passage, Bridge, None }

/// <summary>A level place of a stage, round its object. The <see cref="StagePlan"/> joins it to the one before.</summary>
public sealed class Hall : Component
{
    /// <summary>Across, and away from the player.</summary>
    public Vector2 Size = new(24);

    /// <summary>4 for a rectangle, 6 or 8 for one with its corners cut, more for something round.</summary>
    public int Corners = 24;

    public WayKind Way;

    /// <summary>How wide the way is that leads here.</summary>
    public float Width = 7;

    /// <summary>Where that way comes from, if not from the hall that is written before this one.</summary>
    public Hall? From;

    public Vector2 Middle => new(Transform.Position.X, Transform.Position.Z);

    public float Height => Transform.Position.Y;

    /// <param name="beyond">How far outside of where feet can stand; below 0 for inside.</param>
    public Outline Outline(float beyond = 0)
    {
        var half = Size / 2 + new Vector2(beyond);
        return new([.. Enumerable.Range(0, Corners).Select(i =>
        {
            // Sides face the axes, not corners.
            var (sin, cos) = MathF.SinCos(MathF.Tau * (i + 0.5f) / Corners - MathF.PI / 2);
            var corner = Transform.TransformPoint(new Vector3(cos * half.X, 0, sin * half.Y) / MathF.Cos(MathF.PI / Corners));
            return new Vector2(corner.X, corner.Z);
        })]);
    }
}
