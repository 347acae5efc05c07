/*
 * Keeps one list of data for each tab and hands that of the current tab to a single
 * ScrollController. The controller holds the very list that is stored here, so Add, AddList and
 * ReplaceList change the shown data in place. Refresh has to follow them, since only then are the
 * rows filled again.
 */
using Engine.Core;

namespace Game.UI.Framework;

/// <summary>A list with a tab for each of several kinds of data.</summary>
public sealed class UIScrollViewHandler : Component
{
    [Content] ScrollController? controller;
    readonly Dictionary<int, List<BaseScrollData>> itemDataDictionary = [];

    /// <summary>The tab that is shown; 0 for none.</summary>
    public int CurrentTapID { get; private set; }

    protected override void OnCreate()
    {
        // OnFrame counts on a controller, so without one the component is switched off.
        if (controller == null)
            Enabled = false;
        else
            controller.OnInit();
    }

    protected override void OnFrame() => controller!.OnUpdate();

    public bool CheckList(int tapID) => itemDataDictionary.ContainsKey(tapID);

    public bool CheckTapID(int tapID) => tapID == CurrentTapID;

    public void ChangeTap(int tapID)
    {
        // Tab 0 gets through even when it is current, so it can be entered again.
        if (tapID != 0 && tapID == CurrentTapID)
            return;
        CurrentTapID = tapID;
        controller?.OnEnter(ListOf(tapID));
    }

    /// <summary>Shows the tab, or what has changed in it.</summary>
    public void Refresh(int tapID)
    {
        // Without this, ChangeTap would make an empty list for an unknown tab and show it.
        if (!CheckList(tapID))
            return;
        if (CheckTapID(tapID))
            controller?.OnRefresh();
        else
            ChangeTap(tapID);
    }

    public void ReplaceList(List<BaseScrollData> itemDataList, int tapID)
    {
        // Refills the same list, as the controller may be showing it and would not notice a new
        // one.
        var list = ListOf(tapID);
        list.Clear();
        list.AddRange(itemDataList);
    }

    public void AddList(List<BaseScrollData> itemDataList, int tapID) => ListOf(tapID).AddRange(itemDataList);

    public void Add(BaseScrollData itemData, int tapID) => ListOf(tapID).Add(itemData);

    public IReadOnlyList<BaseScrollData>? FindList(int tapID) => itemDataDictionary.GetValueOrDefault(tapID);

    public void ResetPosition() => controller?.Reset();

    public void Clear()
    {
        CurrentTapID = 0;
        itemDataDictionary.Clear();
    }

    List<BaseScrollData> ListOf(int tapID)
    {
        if (!itemDataDictionary.TryGetValue(tapID, out var list))
            itemDataDictionary[tapID] = list = [];
        return list;
    }
}
