using System.Numerics;
using Engine.Core;
using Engine.Graphics;
using Engine.Graphics.Particles;

namespace Game.Render;

/// <summary>Turns its object to the camera, wholly or round one axis, and a little further, thrown anew each time.</summary>
[Order(900)] // when the effect and the camera have moved
public sealed class BillboardEffect : PosedEffect
{
    public Billboard_type Axis;

    /// <summary>From how many to how many degrees it is turned further round each axis.</summary>
    public Between RandomRotX, RandomRotY, RandomRotZ;

    /// <summary>Turned inside out along all axes.</summary>
    public bool Mirror;

    Quaternion further;

    protected override void Begin()
    {
        further = Throw(RandomRotX, RandomRotY, RandomRotZ);
        if (Mirror)
            Transform.LocalScale *= -1;
    }

    protected override void OnLateFrame()
    {
        base.OnLateFrame();
        if (Camera.Main is { } camera)
            Transform.Rotation = Look(camera.Transform.Position - Transform.Position) * further;
    }

    Quaternion Look(Vector3 way)
    {
        var rest = Transform.Parent ? Transform.Parent.Rotation * Rest : Rest;
        var own = Vector3.Transform(way, Quaternion.Conjugate(rest));
        return Axis switch
        {
            Billboard_type.X => Angles.Towards(way with { X = 0 }),
            Billboard_type.Y => Angles.Towards(way with { Y = 0 }),
            Billboard_type.Z => Angles.Towards(way with { Z = 0 }),
            Billboard_type.LocalX => rest * Quaternion.CreateFromAxisAngle(Vector3.UnitX, MathF.Atan2(-own.Y, own.Z)),
            Billboard_type.LocalY => rest * Quaternion.CreateFromAxisAngle(Vector3.UnitY, MathF.Atan2(-own.Z, own.X)),
            Billboard_type.LocalZ => rest * Quaternion.CreateFromAxisAngle(Vector3.UnitZ, MathF.Atan2(-own.X, own.Y)),
            _ => Angles.Towards(way),
        };
    }
}
