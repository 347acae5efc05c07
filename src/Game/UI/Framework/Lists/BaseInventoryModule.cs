using System.Numerics;
using Engine.Core;
using Engine.UI;
using Game.Model;

namespace Game.UI.Framework;

/// <summary>
/// A recycled list that asks for its entries, has as many columns as fit its window, and says so when it is empty. Its owner
/// enters it and refreshes it.
/// </summary>
public abstract class BaseInventoryModule<T> : HScrollViewListener<T>
{
    // Whoever sees only whole rows thinks that there are no more. So where the next one doesn't show, the last one
    // fades. In rows.
    const float LeastOfNext = 0.15f, FadeOfWhole = 0.4f;

    [Content] ScrollView scrollRect;

    /// <summary>The row that all others are copies of. It stands outside the window, switched off.</summary>
    [Content] GameObject resource;

    [Content] Text? m_txtEmpty;
    [Content] EmptyPlaces? m_emptyPlaces;

    readonly List<T> entries = [];

    /// <summary>Where the next refresh begins; none for where the window is.</summary>
    float? start = 0;
    Vector2 shownSize;
    float? fade;

    /// <summary>What it shows, in that order.</summary>
    public IReadOnlyList<T> Entries => entries;

    /// <summary>Why there is nothing to show; 0 leaves the words of the template.</summary>
    protected virtual uint EmptyText => 0;

    /// <summary>How far down the window is, or will be.</summary>
    protected float Place => start ?? scrollRect.Content.AnchoredPosition.Y;

    Vector2 WindowSize => ((RectTransform)scrollRect.Transform).Size;
    Vector2 m_cItemSizeVec2 => ((RectTransform)resource.Transform).Size;
    int m_iViewLineCount => (int)MathF.Ceiling(WindowSize.Y / m_cItemSizeVec2.Y);
    int m_iLineItemCount => Math.Max(1, (int)(WindowSize.X / m_cItemSizeVec2.X));

    /// <summary>The window stays where it is, as long as there is something to see there.</summary>
    public override void OnRefresh()
    {
        if (Controller?.LineItemCount != m_iLineItemCount || Controller.ViewLineCount != m_iViewLineCount)
            MakeRows();
        shownSize = WindowSize;
        entries.Clear();
        entries.AddRange(GetScrollList());
        var place = Place;
        var end = (entries.Count + m_iLineItemCount - 1) / m_iLineItemCount * m_cItemSizeVec2.Y - WindowSize.Y;
        if (start == null && place <= Math.Max(0, end) + 1)
            OnScrollRefresh();
        else
        {
            OnScrollEnter(entries);
            Controller!.MoveTo(place);
        }
        start = null;
        RefreshMultiSelect();
        if (m_emptyPlaces && resource.Get<ThingTile>())
            m_emptyPlaces.Follow(m_cItemSizeVec2, m_iLineItemCount, entries.Count);
        m_txtEmpty.Show(entries.Count == 0);
        if (EmptyText != 0)
            m_txtEmpty.SetText(EmptyText);
    }

    public override void OnUpdate()
    {
        if (start == null && shownSize != WindowSize) // the game's window has another shape
            OnRefresh();
        base.OnUpdate();
    }

    /// <summary>Shows nothing, not even that it is empty: its entries have yet to come.</summary>
    public void Clear()
    {
        Controller?.OnExit();
        m_txtEmpty.Show(false);
        Rewind();
    }

    /// <summary>The next refresh begins at the top, or so far down: it is about other things.</summary>
    public void Rewind(float place = 0) => start = place;

    public void ToggleMultiSelect(long idx)
    {
        if (GetCheckMultiSelect(idx))
            RemoveMultiSelect(idx);
        else
            AddMultiSelect(idx);
        RefreshMultiSelect();
    }

    protected abstract IEnumerable<T> GetScrollList();

    protected override void Connect() => Rewind();

    protected override void Disconnect() => ClearItem();

    /// <summary>No rows, and nothing chosen.</summary>
    void ClearItem()
    {
        Controller?.OnExit();
        HideAllMultiSelect();
        Rewind();
    }

    void MakeRows()
    {
        fade ??= scrollRect.Fade;
        scrollRect.Fade = WindowSize.Y / m_cItemSizeVec2.Y % 1 < LeastOfNext
            ? m_cItemSizeVec2.Y * FadeOfWhole
            : fade.Value;
        while (scrollRect.Content.ChildCount > 0)
            EngineObject.DestroyNow(scrollRect.Content.GetChild(0).GameObject);
        OnScrollInit(scrollRect, resource, m_iLineItemCount, m_iViewLineCount);
        start ??= 0;
    }
}
