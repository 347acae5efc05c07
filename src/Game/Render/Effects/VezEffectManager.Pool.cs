using Engine.Core;
using Game.App;

namespace Game.Render;

// Effects that have ended, switched off until one of the same kind is wanted.
public sealed partial class VezEffectManager
{
    // Beyond so many, the oldest go.
    const int MostKept = 25, LeastKept = 20;

    readonly List<(string Path, GameObject Effect)> m_ListEffectPool = [];
    GameObject? pool;

    GameObject? TakeFromPool(string path)
    {
        for (var i = 0; i < m_ListEffectPool.Count; i++)
            if (m_ListEffectPool[i] is var (kind, effect) && kind == path)
            {
                m_ListEffectPool.RemoveAt(i);
                return effect;
            }
        return null;
    }

    void PutIntoPool(EffectInstance effect)
    {
        if (!effect.resObject)
            return;
        if (m_ListEffectPool.Count > MostKept)
        {
            var surplus = m_ListEffectPool.Count - LeastKept;
            for (var i = 0; i < surplus; i++)
                Destroy(m_ListEffectPool[i].Effect);
            m_ListEffectPool.RemoveRange(0, surplus);
        }
        if (!pool)
            pool = new GameObject("POOL", Transform);
        effect.resObject.SetActive(false);
        effect.resObject.Transform.SetParent(pool.Transform, keepWorld: false);
        m_ListEffectPool.Add((effect.resName, effect.resObject));
    }

    /// <summary>Destroys every effect, those that wait for their beginning or their next use too.</summary>
    public void RemoveAllEffect()
    {
        foreach (var effect in m_ListEffect)
            Destroy(effect.resObject);
        foreach (var (_, effect) in m_ListEffectPool)
            Destroy(effect);
        m_ListEffect.Clear();
        m_ListEffectPool.Clear();
        waiting.Clear();
    }

    protected override void OnDisable() => RemoveAllEffect();
}
