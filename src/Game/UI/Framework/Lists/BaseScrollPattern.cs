using System.Numerics;
using Engine.UI;

namespace Game.UI.Framework;

/// <summary>
/// Where the rows of a recycled list stand: from a place to the data that belong there, and back. It also anchors the template
/// of the rows, whose copies inherit that.
/// </summary>
public abstract class BaseScrollPattern
{
    /// <summary>Rows on a page, or next to each other; see each pattern.</summary>
    public int viewCount;

    public RectTransform content = null!;

    RectTransform window = null!;

    /// <summary>Whole rows that fit the window as it is now, at least 1.</summary>
    public int GridYCount => CountOf(window.Size.Y, ItemHeight);

    public int GridXCount => CountOf(window.Size.X, ItemWidth);

    public float ItemWidth { get; private set; }

    public float ItemHeight { get; private set; }

    /// <summary>The height of the window.</summary>
    public float ViewSize => window.Size.Y;

    public virtual void Init(ScrollView scrollRect, RectTransform item)
    {
        ItemWidth = item.Size.X;
        ItemHeight = item.Size.Y;
        content = scrollRect.Content;
        window = scrollRect.Viewport ? scrollRect.Viewport : (RectTransform)scrollRect.Transform;
    }

    /// <summary>How many rows the content has been moved by.</summary>
    public abstract float GetScrollValue(Vector2 currentPos);

    /// <summary>The place of a row that is so far from the beginning.</summary>
    public abstract Vector2 GetChangePosition(float currentPos);

    /// <summary>Which data belong to the place of a row.</summary>
    public abstract int GetDataIndex(RectTransform owner);

    public abstract Vector2 GetContentSize(int dataCount);

    static int CountOf(float room, float each) =>
        (int)Math.Clamp(MathF.Floor(Math.Abs(room / each)), 1, int.MaxValue / 2);

    protected static void Anchor(RectTransform rect, Vector2 pivot, Vector2 min, Vector2 max)
    {
        var size = rect.Size;
        rect.Pivot = pivot;
        rect.AnchorMin = min;
        rect.AnchorMax = max;
        rect.Size = size;
        rect.AnchoredPosition = default;
    }
}
