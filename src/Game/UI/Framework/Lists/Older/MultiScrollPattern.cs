/*
 * Maps scroll offsets to lines and row positions to data indexes for a grid filled line by line;
 * Init must run first, as the index and the size depend on its lineCount.
 */
using System.Numerics;
using Engine.UI;

namespace Game.UI.Framework;

/// <summary>Lines of as many rows as fit beside each other, one line below the other.</summary>
public sealed class MultiScrollPattern : BaseScrollPattern
{
    /// <summary>Rows in a line.</summary>
    public int lineCount;

    public override void Init(ScrollView scrollRect, RectTransform item)
    {
        base.Init(scrollRect, item);
        viewCount = GridYCount + 1;
        lineCount = GridXCount;
        Anchor(content, new(0, 1), new(0, 1), new(0, 1));
        Anchor(item, new(0, 1), new(0, 1), new(0, 1));
    }

    public override float GetScrollValue(Vector2 currentPos) => currentPos.Y / ItemHeight;

    public override Vector2 GetChangePosition(float currentPos) => new(0, -currentPos);

    public override int GetDataIndex(RectTransform owner)
    {
        // With lineCount 3, a row two widths across and one height down gives 1 * 3 + 2 = 5.
        var line = (int)MathF.Ceiling(-owner.AnchoredPosition.Y / owner.Size.Y);
        var inLine = (int)MathF.Ceiling(owner.AnchoredPosition.X / owner.Size.X);
        return line * lineCount + inLine;
    }

    /// <summary>
    /// Rounds up to whole lines: 7 data at 3 a line give 9 / 3 = 3.
    /// </summary>
    public override Vector2 GetContentSize(int dataCount) =>
        new(ItemWidth * lineCount, ItemHeight * ((dataCount + lineCount - 1) / lineCount));
}
