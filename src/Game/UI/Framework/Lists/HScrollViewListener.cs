using Engine.Core;
using Engine.UI;

namespace Game.UI.Framework;

/// <summary>
/// The base of the lists on screens: it owns a <see cref="VScrollViewController{T}"/>, hears what is done to its rows, and keeps
/// which of them are chosen, by the server's indexes.
/// </summary>
public class HScrollViewListener<T> : GenericUIModule, IScrollReceiver
{
    readonly List<long> m_multiSelectList = [];
    long m_multiSelectTarget;

    /// <summary>None before <see cref="OnScrollInit"/>.</summary>
    protected VScrollViewController<T>? Controller;

    /// <summary>Hears of the rows in place of this one.</summary>
    protected IScrollReceiver? m_ScrollReceiver;

    /// <summary>Makes the rows. It is called once, with the one that all others are copies of.</summary>
    public void OnScrollInit(ScrollView rect, GameObject template, int iLineItemCount, int iViewLineCount)
    {
        Controller = new();
        Controller.OnInit(rect, template, iLineItemCount, iViewLineCount);
        rect.Moved.Add(OnUpdate);
    }

    public void OnScrollEnter(List<T> list)
    {
        Controller!.OnConnectReceiver(m_ScrollReceiver ?? this);
        Controller.OnEnter(list);
    }

    public void OnScrollRefresh() => Controller!.OnRefresh();

    /// <summary>Brings the rows to where the window is. The list does so itself whenever it has moved.</summary>
    public virtual void OnUpdate() => Controller?.OnUpdate(m_multiSelectList, m_multiSelectTarget);

    public BaseScrollItem? GetFindScrollItem(long idx) => Controller!.GetFindScrollItem(idx);

    // ---- What is done to rows

    public virtual void OnSetInfoEvent(BaseScrollItem value) { }

    public virtual void OnCommandEvent(string value) { }

    /// <summary>A row was touched.</summary>
    public virtual void OnSelectEvent(BaseScrollItem value) { }

    // ---- What is chosen. RefreshMultiSelect shows it.

    public void AddMultiSelect(long idx)
    {
        if (!m_multiSelectList.Contains(idx))
            m_multiSelectList.Add(idx);
    }

    public void RemoveMultiSelect(long idx) => m_multiSelectList.Remove(idx);

    public bool GetCheckMultiSelect(long idx) => m_multiSelectList.Contains(idx);

    /// <summary>The one that something is done to; 0 for none.</summary>
    public void SetMultiTarget(long idx) => m_multiSelectTarget = idx;

    public long GetMultiTarget() => m_multiSelectTarget;

    public void HideAllMultiSelect()
    {
        m_multiSelectList.Clear();
        m_multiSelectTarget = 0;
        Controller?.HideAllSelectIcon();
    }

    public void RefreshMultiSelect()
    {
        Controller?.RefreshSelectIcon(m_multiSelectList);
        if (m_multiSelectTarget != 0)
            Controller?.RefreshTargetIcon(m_multiSelectTarget);
    }

    /// <summary>How many are chosen, with the one that something is done to.</summary>
    public int GetCountMultiSelect() => m_multiSelectList.Count + (m_multiSelectTarget != 0 ? 1 : 0);

    public List<long> GetListMultiSelect() => m_multiSelectList;
}
