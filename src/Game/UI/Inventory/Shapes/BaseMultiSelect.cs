using Engine.Core;
using Game.UI.Framework;

namespace Game.UI.Inventory;

/// <summary>A few slots that show what is chosen, from the first on.</summary>
public sealed class BaseMultiSelect : Component
{
    [Content] List<BaseScrollItem> m_listComponent = [];

    public IReadOnlyList<BaseScrollItem> Slots => m_listComponent;

    /// <summary>What has no slot is left out.</summary>
    /// <param name="handler">Hears of clicks on them.</param>
    public void ShowSelectItem<T>(IReadOnlyList<T> dataList, IScrollReceiver? handler)
    {
        for (var i = 0; i < m_listComponent.Count; i++)
        {
            m_listComponent[i].SetAlive(i < dataList.Count);
            if (i < dataList.Count)
                m_listComponent[i].SetInfo(dataList[i], handler);
        }
    }
}
