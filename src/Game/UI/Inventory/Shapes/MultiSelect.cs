using Game.UI.Framework;

namespace Game.UI.Inventory;

/// <summary>
/// A panel that keeps which things are chosen, by the server's indexes. It hears of each change before it is made.
/// </summary>
public abstract class MultiSelect<T> : MonoUIModule
{
    protected readonly OrderedDictionary<long, T> m_dicSelected = [];

    /// <summary>What is chosen already is put back.</summary>
    public void Select(long idx, T selectData)
    {
        if (m_dicSelected.ContainsKey(idx))
        {
            SelectRemove(selectData);
            m_dicSelected.Remove(idx);
        }
        else
        {
            SelectAdd(selectData);
            m_dicSelected.Add(idx, selectData);
        }
    }

    public void Clear()
    {
        foreach (var chosen in m_dicSelected.Values)
            SelectClear(chosen);
        m_dicSelected.Clear();
    }

    protected abstract void SelectAdd(T selectData);

    protected abstract void SelectRemove(T selectData);

    protected virtual void SelectClear(T selectData) => SelectRemove(selectData);
}
