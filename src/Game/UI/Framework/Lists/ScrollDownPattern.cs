/*
 * Lays rows downwards from the top of the content; PagedRing takes viewCount as the length of a
 * page and scales its steps by ItemHeight.
 */
using System.Numerics;
using Engine.UI;

namespace Game.UI.Framework;

/// <summary>One row below the other.</summary>
public sealed class ScrollDownPattern : BaseScrollPattern
{
    public override void Init(ScrollView scrollRect, RectTransform item)
    {
        base.Init(scrollRect, item);
        viewCount = GridYCount;
        Anchor(content, new(0.5f, 1), new(0.5f, 1), new(0.5f, 1));
        Anchor(item, new(0, 1), new(0, 1), new(0, 1));
    }

    public override float GetScrollValue(Vector2 currentPos) => currentPos.Y / ItemHeight;

    public override Vector2 GetChangePosition(float currentPos) => new(0, -currentPos);

    /// <summary>
    /// Undoes GetChangePosition: row 3 at a height of 40 stands at Y = -120, and 120 / 40 = 3.
    /// </summary>
    public override int GetDataIndex(RectTransform owner) => (int)(-owner.AnchoredPosition.Y / ItemHeight);

    public override Vector2 GetContentSize(int dataCount) => new(ItemWidth, ItemHeight * dataCount);
}
