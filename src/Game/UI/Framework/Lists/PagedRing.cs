using System.Numerics;
using Engine.Core;
using Engine.UI;

namespace Game.UI.Framework;

/// <summary>Three pages of rows: the one in the window, the one before and the one behind it.</summary>
public abstract class PagedRing<T> : RecycledList<T>
{
    const int Pages = 3;

    bool isSideways;

    float Step => isSideways ? pattern.ItemWidth : pattern.ItemHeight;

    protected void Init(ScrollView? rect, GameObject? template, eScrollPattern type)
    {
        BaseScrollPattern? made = type switch
        {
            eScrollPattern.Down => new ScrollDownPattern(),
            eScrollPattern.Up => new ScrollUpPattern(),
            eScrollPattern.Left => new ScrollLeftPattern(),
            _ => null,
        };
        isSideways = type == eScrollPattern.Left;
        if (made != null && Make(rect, template, made))
            MakeRows(template!, Pages * pattern.viewCount);
    }

    public override void Reset()
    {
        if (scrollItemList.Count == 0)
            return;
        DynamicContentSize();
        currentPageNumber = beforePageNumber = 0;
        for (var page = -1; page < Pages - 1; page++)
            Place(page);
    }

    /// <summary>Brings the pages to where the window is. It is called in each frame.</summary>
    public void OnUpdate()
    {
        if (scrollDataList == null)
            return;
        currentPageNumber = (int)GetScrollValue() / pattern.viewCount;
        if (currentPageNumber == beforePageNumber)
            return;
        // However far it was flung, those pages that are still in place stay.
        for (var page = currentPageNumber - 1; page <= currentPageNumber + 1; page++)
            if (Math.Abs(page - beforePageNumber) > 1)
            {
                Place(page);
                for (var i = 0; i < pattern.viewCount; i++)
                    Bind(RowOf(page, i));
            }
        beforePageNumber = currentPageNumber;
    }

    void Place(int page)
    {
        for (var i = 0; i < pattern.viewCount; i++)
            RowOf(page, i).SetPosition(pattern.GetChangePosition(Step * (page * pattern.viewCount + i)));
    }

    BaseScrollItem RowOf(int page, int i) => scrollItemList[(page + Pages) % Pages * pattern.viewCount + i];

    protected override bool IsBeforeFirst(Vector2 place) => Vector2.Dot(place, pattern.GetChangePosition(1)) < 0;
}
