using Engine.Animation;
using Engine.Core;
using Game.UI.Framework;

namespace Game.UI.Social;

/// <summary>A button that names the order of a list, and folds the others out.</summary>
public sealed class SortMenu : Component
{
    [Content] ExtendedButton m_btnSort;
    [Content] TweenScale m_sortScaler;
    [Content] List<TabToggle> m_tglSort = [];

    bool isOpen;

    /// <summary>Folds it in and chooses one.</summary>
    /// <param name="texts">Of the orders, by their numbers.</param>
    public void InitSort(uint[] texts, int first, Action<int> onChosen)
    {
        for (var i = 0; i < texts.Length; i++)
            m_tglSort[i].SetButtonText(texts[i], 0);
        m_tglSort.Number(0, order =>
        {
            m_btnSort.SetText(texts[order]);
            if (isOpen)
                OnClickSort();
            onChosen(order);
        });
        isOpen = false;
        m_sortScaler.Stop(0);
        m_tglSort.Choose(first);
    }

    public void OnClickSort()
    {
        isOpen = !isOpen;
        if (isOpen)
            m_sortScaler.PlayForward();
        else
            m_sortScaler.PlayBack();
    }
}
