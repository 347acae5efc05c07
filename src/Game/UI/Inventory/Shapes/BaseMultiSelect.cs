using Engine.Core;
using Game.UI.Framework;

namespace Game.UI.Inventory;

/// <summary>A few slots that show what is chosen, from the first on.</summary>
public sealed class BaseMultiSelect : Component
{
    [Content] List<BaseScrollItem> m_listComponent = [];

    readonly List<long> m_listIdx = [];

    public IReadOnlyList<BaseScrollItem> Slots => m_listComponent;

    /// <summary>The server's indexes of what is chosen.</summary>
    public List<long> GetSelectedIdxList() => m_listIdx;

    public bool IsSelect(long idx) => m_listIdx.Contains(idx);

    public void AddSelectIdx(long idx)
    {
        if (!IsSelect(idx))
            m_listIdx.Add(idx);
    }

    public void RemoveSelectIdx(long idx) => m_listIdx.Remove(idx);

    /// <summary>What has no slot is left out.</summary>
    /// <param name="handler">Hears of clicks on them.</param>
    public void ShowSelectItem<T>(IReadOnlyList<T> dataList, IScrollReceiver? handler)
    {
        m_listIdx.Clear();
        for (var i = 0; i < m_listComponent.Count; i++)
        {
            m_listComponent[i].SetAlive(i < dataList.Count);
            if (i >= dataList.Count)
                continue;
            m_listComponent[i].SetInfo(dataList[i], handler);
            AddSelectIdx(m_listComponent[i].ITEM_IDX);
        }
    }
}
