using System.Numerics;
using Engine.UI;

namespace Game.UI.Framework;

/// <summary>Lines of several rows, one line below the other. Who uses it says how many stand in a line.</summary>
public sealed class ScrollVerticalPattern : BaseScrollPattern
{
    public override void Init(ScrollView scrollRect, RectTransform item)
    {
        base.Init(scrollRect, item);
        Anchor(content, new(0, 1), new(0, 1), new(0, 1));
        Anchor(item, new(0, 1), new(0, 1), new(0, 1));
    }

    public override float GetScrollValue(Vector2 currentPos) => currentPos.Y / ItemHeight;

    public override Vector2 GetChangePosition(float currentPos) => new(0, currentPos);

    public override int GetDataIndex(RectTransform owner)
    {
        var place = owner.AnchoredPosition;
        return (int)MathF.Round(place.X / ItemWidth) + Math.Abs((int)MathF.Round(place.Y / ItemHeight) * viewCount);
    }

    public override Vector2 GetContentSize(int dataCount) =>
        new(ItemWidth, ItemHeight * ((dataCount + viewCount - 1) / viewCount));
}
