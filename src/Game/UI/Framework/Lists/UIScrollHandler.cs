using Engine.Core;

namespace Game.UI.Framework;

/// <summary>A list with toggles that say which kinds of its data are shown, the newest first.</summary>
public sealed class UIScrollHandler : Component
{
    [Content] ScrollController? scrollController;
    [Content] ToggleController toggleController = new();

    /// <summary>The data of all kinds.</summary>
    readonly List<BaseScrollData> totalDataList = [];

    /// <summary>The data that are shown.</summary>
    readonly List<BaseScrollData> itemDataList = [];

    protected override void OnCreate()
    {
        if (scrollController == null)
        {
            Enabled = false;
            return;
        }
        scrollController.OnInit();
        scrollController.OnEnter(itemDataList);
    }

    protected override void OnFrame() => scrollController!.OnUpdate();

    public void ConnectReceiver(IScrollReceiver receiver) => scrollController?.OnConnectReceiver(receiver);

    public void Refresh() => scrollController?.OnRefresh();

    public void ResetPosition() => scrollController?.Reset();

    public void MatchToggle(int[] groupID) => toggleController.MatchToggle(groupID);

    /// <summary>Shows the kinds whose toggles are on now.</summary>
    public void ToggleChangedValue()
    {
        itemDataList.Clear();
        itemDataList.AddRange(totalDataList.Where(d => toggleController.CheckToggle(d.TapID)));
        scrollController?.OnEnter(itemDataList);
    }

    /// <summary>Puts an entry at the front; <see cref="Refresh"/> shows it.</summary>
    public void Add(BaseScrollData itemData)
    {
        totalDataList.Insert(0, itemData);
        if (toggleController.CheckToggle(itemData.TapID))
            itemDataList.Insert(0, itemData);
    }

    /// <summary>Puts entries at the front, in their order, and lists all kinds.</summary>
    public void AddList(List<BaseScrollData> dataList)
    {
        totalDataList.InsertRange(0, dataList);
        itemDataList.Clear();
        itemDataList.AddRange(totalDataList);
    }

    /// <summary>Takes other data; <see cref="ToggleChangedValue"/> shows them.</summary>
    public void ReplaceList(List<BaseScrollData> dataList)
    {
        totalDataList.Clear();
        totalDataList.AddRange(dataList);
    }

    public IReadOnlyList<BaseScrollData> FindList() => totalDataList;

    public void Clear()
    {
        itemDataList.Clear();
        totalDataList.Clear();
        scrollController?.OnEnter(itemDataList);
    }
}
