using Engine.Core;
using Engine.UI;

namespace Game.UI.Framework;

/// <summary>
/// The recycled list of most screens: lines of one or several rows, one line below the other. There is one line more than fits
/// the window; the line that leaves at one end comes back at the other.
/// </summary>
public sealed class VScrollViewController<T> : RecycledList<T>
{
    /// <summary>Rows in a line.</summary>
    public int LineItemCount { get; private set; } = 1;

    /// <summary>Lines in the window.</summary>
    public int ViewLineCount { get; private set; } = 1;

    public int MadeLineCount => ViewLineCount + 1;

    bool FitsWindow => DataCount <= LineItemCount * pattern.GridYCount;

    /// <param name="iViewLineCount">At least as many as fit the window.</param>
    public void OnInit(ScrollView? rect, GameObject? template, int iLineItemCount, int iViewLineCount)
    {
        if (!Make(rect, template, new ScrollVerticalPattern { viewCount = iLineItemCount }))
            return;
        LineItemCount = iLineItemCount;
        ViewLineCount = iViewLineCount;
        MakeRows(template!, MadeLineCount * LineItemCount);
    }

    public override void Reset()
    {
        DynamicContentSize();
        currentPageNumber = beforePageNumber = 0;
        for (var line = 0; line < MadeLineCount; line++)
            Place(line);
    }

    /// <summary>Follows the window when it has moved. The marks of what is chosen follow the data.</summary>
    public void OnUpdate(List<long>? multiSelect, long targetSelect)
    {
        if (scrollDataList == null)
            return;
        var content = scrollRect.Content;
        if (content.AnchoredPosition.Y < 0 || FitsWindow)
            content.AnchoredPosition = default;
        if (!Follow())
            return;
        RefreshSelectIcon(multiSelect);
        if (targetSelect != 0)
            RefreshTargetIcon(targetSelect);
    }

    /// <summary>Brings the rows to where the window is. False if they were there.</summary>
    bool Follow()
    {
        currentPageNumber = Math.Max(0, (int)GetScrollValue());
        if (currentPageNumber == beforePageNumber)
            return false;
        // Line j is always shown by the same rows, so only those that have come into the window are new.
        for (var line = currentPageNumber; line < currentPageNumber + MadeLineCount; line++)
            if (line < beforePageNumber || line >= beforePageNumber + MadeLineCount)
            {
                Place(line);
                for (var i = 0; i < LineItemCount; i++)
                    Bind(RowOf(line, i));
            }
        beforePageNumber = currentPageNumber;
        return true;
    }

    void Place(int line)
    {
        for (var i = 0; i < LineItemCount; i++)
            RowOf(line, i).SetPosition(new(pattern.ItemWidth * i, -pattern.ItemHeight * line));
    }

    BaseScrollItem RowOf(int line, int i) => scrollItemList[line % MadeLineCount * LineItemCount + i];

    /// <summary>Takes other data without a jump; <see cref="RecycledList{T}.OnRefresh"/> shows them.</summary>
    public void ExchangeDataList(List<T> dataList)
    {
        scrollDataList = dataList;
        Reset();
    }

    /// <summary>Goes to the end.</summary>
    public void SetLastPostion() => MoveTo(float.MaxValue);

    /// <summary>Goes so far down, but not beyond the end.</summary>
    public void MoveTo(float place)
    {
        if (scrollDataList == null || FitsWindow)
            return;
        scrollRect.Content.AnchoredPosition = new(0, Math.Min(place, Math.Abs(pattern.ViewSize - scrollRect.Content.Size.Y)));
        scrollRect.StopMovement();
        Follow();
    }

    // ---- Rows by what they show

    /// <summary>None if it is not in the window.</summary>
    public BaseScrollItem? GetFindScrollItem(long findIdx) => scrollItemList.Find(v => v.ITEM_IDX == findIdx);

    /// <summary>Which of the rows shows it; 0 also if none does.</summary>
    public int GetScrollItemIndexByIdx(long lIdx) => Math.Max(0, scrollItemList.FindIndex(v => v.ITEM_IDX == lIdx));

    /// <summary>The mark that says that it is chosen, seen or not.</summary>
    public GameObject? SetShowSelectIndex(long lIdx) => GetFindScrollItem(lIdx)?.SelectMark;

    public void HideAllSelectIcon()
    {
        foreach (var view in scrollItemList)
        {
            view.ShowSelect(false);
            view.ShowTarget(false);
        }
    }

    public void RefreshSelectIcon(List<long>? chosen)
    {
        if (chosen == null)
            return;
        foreach (var view in scrollItemList)
            view.ShowSelect(chosen.Contains(view.ITEM_IDX));
    }

    public void RefreshTargetIcon(long target)
    {
        foreach (var view in scrollItemList)
            view.ShowTarget(view.ITEM_IDX == target);
    }
}
