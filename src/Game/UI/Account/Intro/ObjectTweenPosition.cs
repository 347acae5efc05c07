using System.Numerics;
using Engine.Animation;
using Engine.Core;

namespace Game.UI.Account;

/// <summary>A way of an object that code decides on.</summary>
public sealed class ObjectTweenPosition : TweenPosition
{
    /// <summary>
    /// Sends an object from one place to another, in its parent's coordinates. Without a duration it is there at once.
    /// </summary>
    public static ObjectTweenPosition Begin(
        GameObject go, Vector3 from, Vector3 to, float duration, float delay, Ease ease)
    {
        var way = go.GetOrAdd<ObjectTweenPosition>();
        way.From = from;
        way.To = to;
        way.Duration = duration;
        way.Delay = delay;
        way.Ease = ease;
        if (duration > 0)
            way.Restart();
        else
            way.Stop(1);
        return way;
    }

    public void SetStartToCurrentValue() => From = Transform.LocalPosition;

    public void SetEndToCurrentValue() => To = Transform.LocalPosition;

    public void SetCurrentValueToStart() => Apply(0);

    public void SetCurrentValueToEnd() => Apply(1);

    public void ResetToBeginning() => Restart();
}
