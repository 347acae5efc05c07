using System.Numerics;
using Engine.Core;
using Engine.Graphics;

namespace Game.Render;

/// <summary>Turns its object to the camera, wholly or round one axis, and a little further, thrown anew each time.</summary>
public sealed class BillboardEffect : Component
{
    public BillboardAxis Axis;

    /// <summary>From how many to how many degrees.</summary>
    public Vector2 RandomRotX, RandomRotY, RandomRotZ;

    /// <summary>Its other side is seen.</summary>
    public bool Mirror;

    Quaternion further;
    Vector3 scale;

    protected override void OnCreate() => scale = Transform.LocalScale;

    protected override void OnEnable()
    {
        further = Angles.Rotation(new(Throw(RandomRotX), Throw(RandomRotY), Throw(RandomRotZ)));
        Transform.LocalScale = Mirror ? -scale : scale;
    }

    static float Throw(Vector2 range) => float.Lerp(range.X, range.Y, Random.Shared.NextSingle());

    protected override void OnLateFrame()
    {
        if (Camera.Main is not { } camera)
            return;
        var way = camera.Transform.Position - Transform.Position;
        switch (Axis)
        {
            case BillboardAxis.X: way.X = 0; break;
            case BillboardAxis.Y: way.Y = 0; break;
            case BillboardAxis.Z: way.Z = 0; break;
        }
        if (way != default)
            Transform.Rotation = Angles.Towards(way) * further;
    }
}
