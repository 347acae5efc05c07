/*
 * Overwrites its object's local scale; Ease.Back goes past To, since Vector3.Lerp does not clamp.
 */
using System.Numerics;

namespace Engine.Animation;

public sealed class TweenScale : Tween
{
    public Vector3 From = Vector3.One, To = Vector3.One;

    protected override void Apply(float part) => Transform.LocalScale = Vector3.Lerp(From, To, part);
}
