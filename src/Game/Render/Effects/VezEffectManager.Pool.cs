using Engine.Core;

namespace Game.Render;

// Effects that have ended, switched off until one of the same kind is wanted.
public sealed partial class VezEffectManager
{
    // Beyond so many, the oldest go.
    const int m_iMaxPoolObject = 25, m_iMaxOnceRemovePoolObject = 5;

    readonly List<EffectInstance> m_ListEffectPool = [];
    GameObject? pool;

    /// <summary>One that has played before, with nothing left of that but its object; or a new one, still without.</summary>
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
        if (m_ListEffectPool.Count > m_iMaxPoolObject)
            RemoveOldest(m_ListEffectPool, m_ListEffectPool.Count - m_iMaxPoolObject + m_iMaxOnceRemovePoolObject);
        if (!pool)
            pool = new GameObject("POOL", Transform);
        effect.resObject!.SetActive(false);
        effect.resObject.Transform.SetParent(pool.Transform, keepWorld: false);
        m_ListEffectPool.Add(effect);
    }

    static void RemoveOldest(List<EffectInstance> effects, int count)
    {
        for (var i = 0; i < count; i++)
            Destroy(effects[i].resObject);
        effects.RemoveRange(0, count);
    }

    /// <summary>Destroys every effect, those that wait for their beginning or their next use too.</summary>
    public void RemoveAllEffect()
    {
        RemoveOldest(m_ListEffect, m_ListEffect.Count);
        RemoveOldest(m_ListEffectPool, m_ListEffectPool.Count);
        RemoveOldest(waiting, waiting.Count);
    }

    /// <summary>A presentation is skipped: nothing of it stays, and nothing comes later.</summary>
    public void StopDelayTimeEffect(bool IsStop = true)
    {
        if (IsStop)
            RemoveAllEffect();
    }

    protected override void OnDisable() => RemoveAllEffect();
}
