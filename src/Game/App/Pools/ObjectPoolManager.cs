using System.Collections;
using Engine.Core;

namespace Game.App;

/// <summary>Lends copies of templates, so that what comes and goes all the time is not made anew each time.</summary>
public sealed class ObjectPoolManager : MonoSingleton<ObjectPoolManager>
{
    readonly Dictionary<string, ObjectPool> m_dicObjectPools = [];

    protected override void Init() => GameObject.MakePersistent();

    /// <summary>A copy of the template of that name, active; none if there is no such template.</summary>
    public static ManagedObject? PopInstance(string szName) => Instance.GetPool(szName).PopInstance();

    /// <summary>Gives a copy back. One that no pool knows any more is destroyed.</summary>
    public static void PushInstance(ManagedObject instManaged)
    {
        if (instManaged.Pool is { } pool)
        {
            pool.PushInstance(instManaged);
            return;
        }
        VezLogManager.Warning("'{0}' is given back, but no pool of it exists", instManaged.Name);
        Destroy(instManaged.GameObject);
    }

    /// <summary>Takes back everything that is lent.</summary>
    public static void PushAllInstaces()
    {
        if (!IsInstance())
            return;
        foreach (var pool in Instance.m_dicObjectPools.Values)
            pool.PushAll();
    }

    /// <summary>Loads a template and makes copies, one a frame, until so many wait.</summary>
    public static IEnumerator CoAdjustPoolSize(string szName, int iSize) =>
        Instance.GetPool(szName).CoCacheAsync(iSize);

    /// <summary>Does away with the pool of a template, and with the copies that wait in it.</summary>
    public static void DestroyPool(string szName)
    {
        if (IsInstance() && Instance.m_dicObjectPools.Remove(szName, out var pool))
            DestroyNow(pool.GameObject);
    }

    ObjectPool GetPool(string name)
    {
        if (!m_dicObjectPools.TryGetValue(name, out var pool))
        {
            m_dicObjectPools[name] = pool = ComponentFactory.AddChildComponent<ObjectPool>(Transform);
            pool.Name = name;
        }
        MemoryScope.Keep(pool);
        return pool;
    }
}
