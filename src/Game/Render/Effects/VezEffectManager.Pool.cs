using Engine.Core;
using Game.Model;
using Rules.Tables;

namespace Game.Render;

// Effects that have ended, switched off until one of the same kind is wanted.
public sealed partial class VezEffectManager
{
    // Beyond so many of a kind, the oldest go.
    const int m_iMaxPoolObject = 25, m_iMaxOnceRemovePoolObject = 5;

    /// <summary>How many effects there are at once in a large fight.</summary>
    const int Room = 256;

    readonly List<EffectInstance> m_ListEffectPool = new(Room);
    readonly Dictionary<string, List<GameObject>> users = [];
    GameObject? pool;

    /// <summary>
    /// An effect of that path to play: one from the pool, of which nothing but its object is left; or a new one, still
    /// without an object.
    /// </summary>
    EffectInstance PopEffectPool(string path, GameObject template)
    {
        EffectInstance? effect = null;
        for (var i = 0; effect == null && i < m_ListEffectPool.Count; i++)
            if (m_ListEffectPool[i].resName == path)
            {
                effect = m_ListEffectPool[i];
                m_ListEffectPool.RemoveAt(i);
            }
        effect ??= new();
        effect.Reset(path, template);
        return effect;
    }

    void PushEffectPool(EffectInstance effect)
    {
        var count = CountOf(effect.resName, m_ListEffectPool);
        if (count > m_iMaxPoolObject)
            for (var i = 0; count > m_iMaxPoolObject - m_iMaxOnceRemovePoolObject; i++)
                if (m_ListEffectPool[i].resName == effect.resName)
                {
                    Destroy(m_ListEffectPool[i].resObject);
                    m_ListEffectPool.RemoveAt(i--);
                    count--;
                }
        if (!pool)
        {
            pool = new GameObject("POOL", Transform);
            pool.Transform.ReserveChildren(Room);
            Transform.ReserveChildren(Room);
        }
        effect.resObject!.SetActive(false);
        effect.resObject.Transform.SetParent(pool.Transform, keepWorld: false);
        m_ListEffectPool.Add(effect);
    }

    /// <summary>
    /// An actor has come whose clips play this effect. The pool then holds one for each such actor, so that none has to be
    /// made in the middle of a blow.
    /// </summary>
    public void KeepReady(string path, GameObject template, GameObject user)
    {
        if (!users.TryGetValue(path, out var all))
            users[path] = all = [];
        all.RemoveAll(static one => !one);
        all.Add(user);
        if (CountOf(path, m_ListEffectPool) + CountOf(path, m_ListEffect) >= Math.Min(all.Count, m_iMaxPoolObject))
            return;
        var effect = new EffectInstance { resObject = Make(template) };
        effect.Reset(path, template);
        SetEffectScale(effect.resObject, user.Transform.LocalScale);
        effect.resObject.SetActive(true); // its parts set themselves up when they first wake
        PushEffectPool(effect);
    }

    /// <summary>Keeps a common effect ready for one more actor.</summary>
    public void KeepReady(eCommonEffect kind, GameObject user)
    {
        if (RowOf(kind) is { } row)
            KeepReady(row.szEffResPath, row.Effect!, user);
    }

    static int CountOf(string path, List<EffectInstance> effects)
    {
        var count = 0;
        foreach (var effect in effects)
            if (effect.resName == path)
                count++;
        return count;
    }

    static void RemoveAll(List<EffectInstance> effects)
    {
        foreach (var effect in effects)
            Destroy(effect.resObject);
        effects.Clear();
    }

    /// <summary>Destroys every effect, those that wait for their beginning or their next use too.</summary>
    public void RemoveAllEffect()
    {
        RemoveAll(m_ListEffect);
        RemoveAll(m_ListEffectPool);
        RemoveAll(waiting);
        users.Clear();
    }

    /// <summary>
    /// A presentation is skipped: nothing of it stays, and nothing comes later. Bodies keep what they always have.
    /// </summary>
    public void StopDelayTimeEffect(bool IsStop = true)
    {
        if (IsStop)
            Stop(IsStop, static (e, _) => !IsEternal(e.aniName));
    }

    protected override void OnDisable() => RemoveAllEffect();
}
