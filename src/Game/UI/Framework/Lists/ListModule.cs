using Engine.Core;
using Engine.UI;

namespace Game.UI.Framework;

/// <summary>
/// A recycled list that says why it is empty; the cell Rows is one. Its owner enters it, shows data in it, and updates it in
/// each frame.
/// </summary>
public class ListModule<T> : HScrollViewListener<T>
{
    [Content] ScrollView m_scrollRect;

    /// <summary>What all rows are copies of. They share the width of the list.</summary>
    [Content] RectTransform m_cScrollItem;
    [Content] GameObject? m_goEmpty;

    /// <summary>Rows next to each other.</summary>
    [Content] int m_iLineCount = 1;

    readonly List<T> shown = [];
    bool isShowing;

    protected override void Connect()
    {
        if (Controller != null)
            return;
        var window = ((RectTransform)m_scrollRect.Transform).Size;
        m_cScrollItem.Size = m_cScrollItem.Size with { X = window.X / m_iLineCount };
        OnScrollInit(m_scrollRect, m_cScrollItem.GameObject, m_iLineCount, (int)MathF.Ceiling(window.Y / m_cScrollItem.Size.Y));
    }

    protected override void Disconnect()
    {
        isShowing = false;
        Controller?.OnExit();
    }

    /// <param name="keepsPlace">The player stays where they have scrolled to.</param>
    public void Show(List<T> data, bool keepsPlace = false)
    {
        shown.Clear();
        shown.AddRange(data);
        m_goEmpty.Show(data.Count == 0);
        if (keepsPlace && isShowing)
            OnScrollRefresh();
        else
            OnScrollEnter(shown);
        isShowing = true;
    }
}
