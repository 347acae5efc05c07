using System.Numerics;

namespace Engine.Animation;

/// <summary>Turns its object; the angles may be more than a full turn.</summary>
public sealed class TweenRotation : Tween
{
    public Vector3 From, To;

    protected override void Apply(float part) => Transform.LocalAngles = Vector3.Lerp(From, To, part);
}
