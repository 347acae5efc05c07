using System.Collections;
using Engine.Core;

namespace Game.App;

/// <summary>
/// The copies of one template, after which its object is named. Those that wait stand below it, inactive.
/// </summary>
public sealed class ObjectPool : Component
{
    readonly List<ManagedObject> m_lstActives = [];
    readonly List<ManagedObject> m_stackDisables = [];
    GameObject? m_objPrefab;

    public int WaitingCount => m_stackDisables.Count;

    public ManagedObject? PopInstance()
    {
        if (m_stackDisables.Count == 0 && !CreateInstance())
            return null;
        var copy = m_stackDisables[^1];
        m_stackDisables.RemoveAt(m_stackDisables.Count - 1);
        m_lstActives.Add(copy);
        copy.GameObject.SetActive(true);
        return copy;
    }

    public void PushInstance(ManagedObject copy)
    {
        if (m_lstActives.Remove(copy))
            TakeBack(copy);
    }

    public void PushAll()
    {
        m_lstActives.ForEach(TakeBack);
        m_lstActives.Clear();
    }

    void TakeBack(ManagedObject copy)
    {
        copy.RestoreInstance(m_objPrefab!);
        m_stackDisables.Add(copy);
    }

    /// <summary>Forgets a copy that was destroyed.</summary>
    internal void DelInstance(ManagedObject copy)
    {
        m_lstActives.Remove(copy);
        m_stackDisables.Remove(copy);
    }

    internal IEnumerator CoCacheAsync(int size)
    {
        if (!m_objPrefab && m_stackDisables.Count < size)
        {
            var request = VezAssetBundleManager.ResourcesLoadAsync<GameObject>(Name);
            if (!request.IsDone)
                yield return request;
            m_objPrefab = request.Asset;
        }
        while (m_stackDisables.Count < size && CreateInstance())
            yield return Wait.Frame;
    }

    bool CreateInstance()
    {
        if (!m_objPrefab)
            m_objPrefab = VezAssetBundleManager.ResourcesLoad<GameObject>(Name);
        if (!m_objPrefab)
        {
            VezLogManager.Error("ObjectPool.CreateInstance() is failed. name = '{0}'", Name);
            return false;
        }
        var made = Instantiate(m_objPrefab, Transform);
        made.SetActive(false);
        var copy = made.GetOrAdd<ManagedObject>();
        copy.Pool = this;
        m_stackDisables.Add(copy);
        return true;
    }

    /// <summary>What is still lent belongs to whoever has it.</summary>
    protected override void OnDestroy()
    {
        foreach (var copy in m_lstActives)
            copy.Pool = null;
    }
}
