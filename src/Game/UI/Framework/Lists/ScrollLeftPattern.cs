/*
 * Lays rows to the right from the left edge of the content, with PagedRing stepping by ItemWidth.
 */
using System.Numerics;
using Engine.UI;

namespace Game.UI.Framework;

/// <summary>One row beside the other.</summary>
public sealed class ScrollLeftPattern : BaseScrollPattern
{
    public override void Init(ScrollView scrollRect, RectTransform item)
    {
        base.Init(scrollRect, item);
        viewCount = GridXCount;
        Anchor(content, new(0, 1), new(0, 0.5f), new(0, 0.5f));
        Anchor(item, default, new(0, 0.5f), new(0, 0.5f));
    }

    /// <summary>
    /// The content moves to negative X as the list advances: -250 at a width of 100 gives 2.5.
    /// </summary>
    public override float GetScrollValue(Vector2 currentPos) => -currentPos.X / ItemWidth;

    public override Vector2 GetChangePosition(float currentPos) => new(currentPos, 0);

    /// <summary>
    /// At that width, a row at X = 300 shows entry 3.
    /// </summary>
    public override int GetDataIndex(RectTransform owner) => (int)(owner.AnchoredPosition.X / ItemWidth);

    public override Vector2 GetContentSize(int dataCount) => new(ItemWidth * dataCount, ItemHeight);
}
