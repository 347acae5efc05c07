using System.Numerics;
using Engine.UI;

namespace Engine.Animation;

/// <summary>Moves its object in its parent's coordinates; a UI element, from its anchors.</summary>
public class TweenPosition : Tween
{
    public Vector3 From, To;

    protected override void Apply(float part)
    {
        var place = Vector3.Lerp(From, To, part);
        if (Transform is RectTransform rect)
            rect.AnchoredPosition = new(place.X, place.Y);
        else
            Transform.LocalPosition = place;
    }
}
