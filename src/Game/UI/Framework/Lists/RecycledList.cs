using Engine.Core;
using Engine.UI;

namespace Game.UI.Framework;

/// <summary>
/// What all recycled lists share: a few copies of a row, made once, that show whichever data lie in the window. The data may
/// be changed by their owner, who then calls <see cref="OnRefresh"/>.
/// </summary>
public abstract class RecycledList<T>
{
    protected ScrollView scrollRect = null!;
    protected BaseScrollPattern pattern = null!;
    protected IScrollReceiver? scrollReceiver;

    /// <summary>The rows; none before the list is made.</summary>
    protected readonly List<BaseScrollItem> scrollItemList = [];

    /// <summary>What is shown; none before and after.</summary>
    protected List<T>? scrollDataList;

    /// <summary>The page or line that the window begins with.</summary>
    protected int currentPageNumber;

    /// <summary>The page or line that the rows are laid out for.</summary>
    protected int beforePageNumber;

    protected int DataCount => scrollDataList?.Count ?? 0;

    public void OnConnectReceiver(IScrollReceiver? receiver) => scrollReceiver = receiver;

    /// <summary>Shows other data, from their beginning.</summary>
    public void OnEnter(List<T> dataList)
    {
        if (scrollItemList.Count == 0)
            return;
        scrollRect.StopMovement();
        scrollRect.Content.AnchoredPosition = default;
        scrollDataList = dataList;
        Reset();
        BindAll();
    }

    /// <summary>Shows what has changed in the data, without a jump.</summary>
    public void OnRefresh()
    {
        if (scrollDataList == null)
            return;
        DynamicContentSize();
        BindAll();
    }

    public void OnExit()
    {
        scrollDataList = null;
        foreach (var view in scrollItemList)
            view.SetAlive(false);
    }

    public float GetScrollValue() => pattern.GetScrollValue(scrollRect.Content.AnchoredPosition);

    /// <summary>Which data belong to the place where one of the rows stands now.</summary>
    public int GetItemDataIndex(int itemIndex) => pattern.GetDataIndex(scrollItemList[itemIndex].Owner);

    /// <summary>Puts all rows to the beginning.</summary>
    public abstract void Reset();

    protected bool Make(ScrollView? rect, GameObject? template, BaseScrollPattern newPattern)
    {
        if (!rect || !template || scrollItemList.Count > 0)
            return false;
        scrollRect = rect;
        pattern = newPattern;
        pattern.Init(rect, (RectTransform)template.Transform);
        return true;
    }

    protected void MakeRows(GameObject template, int count)
    {
        for (var i = 0; i < count; i++)
        {
            var made = EngineObject.Instantiate(template, scrollRect.Content);
            made.Name = i.ToString();
            var view = made.Get<BaseScrollItem>() ?? made.Add<BaseScrollItem>();
            view.SetOwner(scrollRect.Content);
            view.SetAlive(false);
            scrollItemList.Add(view);
        }
    }

    protected void DynamicContentSize()
    {
        if (DataCount > 0)
            scrollRect.Content.Size = pattern.GetContentSize(DataCount);
    }

    protected void BindAll()
    {
        foreach (var view in scrollItemList)
            Bind(view);
    }

    /// <summary>Shows the data that belong to the place of a row, or nothing.</summary>
    protected void Bind(BaseScrollItem view)
    {
        if (view.Owner.Parent == scrollRect.Content) // a lesson may have lifted it out, and then its place says nothing
            view.DataIndex = IsBeforeFirst(view.Owner.AnchoredPosition) ? -1 : pattern.GetDataIndex(view.Owner);
        var index = view.DataIndex;
        var isThere = index >= 0 && index < DataCount;
        view.SetAlive(isThere);
        if (isThere)
            view.SetInfo(scrollDataList![index], scrollReceiver);
    }

    /// <summary>Whether a row waits on the page before the first.</summary>
    protected virtual bool IsBeforeFirst(System.Numerics.Vector2 place) => false;
}
