/*
 * Blends the colour of its object's IColored between two ends; without one, nothing is coloured.
 */
using Engine.Graphics;

namespace Engine.Animation;

public sealed class TweenColor : Tween
{
    public Color From = Color.White, To = Color.White;

    protected override void Apply(float part)
    {
        if (TryGet<IColored>(out var target))
            target.Color = Color.Lerp(From, To, part);
    }
}
