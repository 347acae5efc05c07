using System.Numerics;
using Engine.Core;
using Engine.Graphics;

namespace Game.Render;

/// <summary>Outlines the ground that an attack reaches, for a while.</summary>
public sealed class AngleGuide : Component
{
    const float OffGround = 0.25f, Width = 0.15f, Step = 6;

    /// <summary>How long an outline stays.</summary>
    public float m_fLineRemoveTime = 2;

    LineRenderer line = null!;
    float left;

    protected override void OnCreate()
    {
        if (TryGet<LineRenderer>(out var own))
            line = own;
        else
            (line = GameObject.Add<LineRenderer>()).Width = line.EndWidth = Width;
        (line.Follows, line.IsClosed, line.Enabled) = (false, true, false);
    }

    protected override void OnFrame()
    {
        if (left > 0 && (left -= Time.Delta) <= 0)
            line.Enabled = false;
    }

    /// <param name="v3AddHitPos">How far ahead and to the right of the owner it begins.</param>
    /// <param name="fAddHitAngle">Degrees by which it is turned from the owner's way.</param>
    public void ShowSquareGuide(float fHDist, float fVDist, GameObject goOwner, Vector3 v3AddHitPos, float fAddHitAngle)
    {
        var (place, way) = Begin(goOwner, v3AddHitPos, fAddHitAngle);
        var side = Vector3.Transform(way, Angles.Yaw(90)) * fHDist / 2;
        line.SetPoints([place - side, place - side + way * fVDist, place + side + way * fVDist, place + side]);
    }

    /// <summary>A part of a circle round the owner's way; all of it with 360 degrees.</summary>
    public void ShowAngleGuide(float fRadius, float fDeg, GameObject goOwner, Vector3 v3AddHitPos, float fAddHitAngle)
    {
        var (place, way) = Begin(goOwner, v3AddHitPos, fAddHitAngle);
        var steps = Math.Max((int)(fDeg / Step), 1);
        var points = new List<Vector3>(steps + 2);
        if (fDeg < 360)
            points.Add(place);
        for (var i = 0; i <= steps; i++)
            points.Add(place + Vector3.Transform(way, Angles.Yaw(fDeg * ((float)i / steps - 0.5f))) * fRadius);
        line.SetPoints([.. points]);
    }

    (Vector3 Place, Vector3 Way) Begin(GameObject owner, Vector3 offset, float angle)
    {
        (left, line.Enabled) = (m_fLineRemoveTime, true);
        var from = owner.Transform;
        return (from.Position + from.Forward * offset.Z + from.Right * offset.X + new Vector3(0, OffGround, 0), Vector3.Transform(from.Forward, Angles.Yaw(angle)));
    }
}
