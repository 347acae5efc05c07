using Engine.Core;
using Engine.UI;

namespace Game.UI.Framework;

/// <summary>A recycled list with as many rows in a line as fit the window.</summary>
public sealed class MultiScrollPooling<T> : RecycledList<T>
{
    const int SpareLines = 1;

    MultiScrollPattern Grid => (MultiScrollPattern)pattern;

    int Lines => pattern.viewCount + SpareLines;

    public void OnInit(ScrollView? rect, GameObject? template)
    {
        if (Make(rect, template, new MultiScrollPattern()))
            MakeRows(template!, Lines * Grid.lineCount);
    }

    public override void Reset()
    {
        DynamicContentSize();
        beforePageNumber = 0;
        Place(0);
    }

    /// <summary>Brings the lines to where the window is. It is called in each frame.</summary>
    public void OnUpdate()
    {
        if (scrollDataList == null)
            return;
        currentPageNumber = (int)MathF.Floor(GetScrollValue());
        if (currentPageNumber < 0 || currentPageNumber == beforePageNumber)
            return;
        Place(currentPageNumber);
        BindAll();
        beforePageNumber = currentPageNumber;
    }

    /// <summary>Goes to where some data stand at the lower end of the window.</summary>
    public void OnMovePosition(int index)
    {
        if (scrollItemList.Count > 0)
            scrollRect.Content.AnchoredPosition = new(0, pattern.ItemHeight * index / Grid.lineCount - pattern.ViewSize);
    }

    void Place(int first)
    {
        for (var line = first; line < first + Lines; line++)
            for (var i = 0; i < Grid.lineCount; i++)
                scrollItemList[line % Lines * Grid.lineCount + i].SetPosition(new(i * pattern.ItemWidth, -line * pattern.ItemHeight));
    }
}
