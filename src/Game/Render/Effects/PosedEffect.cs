using System.Numerics;
using Engine.Core;
using Engine.Graphics.Particles;

namespace Game.Render;

/// <summary>
/// Turns or scales its object while it is on, and gives it back as it was: an effect that is used again begins like a new
/// one. It waits for the end of the frame, when whoever has made the effect has placed it.
/// </summary>
public abstract class PosedEffect : Component
{
    Vector3 scale;
    bool hasBegun;

    /// <summary>How the object was turned in its parent before.</summary>
    protected Quaternion Rest { get; private set; }

    /// <summary>Takes the pose, once for each use.</summary>
    protected abstract void Begin();

    protected override void OnLateFrame()
    {
        if (hasBegun)
            return;
        hasBegun = true;
        Rest = Transform.LocalRotation;
        scale = Transform.LocalScale;
        Begin();
    }

    protected override void OnDisable()
    {
        if (!hasBegun)
            return;
        hasBegun = false;
        Transform.LocalRotation = Rest;
        Transform.LocalScale = scale;
    }

    protected static float Throw(Between range) => range.At(Random.Shared.NextSingle());

    protected static Quaternion Throw(Between x, Between y, Between z) =>
        Angles.Rotation(new(Throw(x), Throw(y), Throw(z)));
}
