using Rules.Tables;

namespace Game.Battle;

public delegate void StartDotDelegate(ConditionType eType, int iDotDamage, string szEffect, string szTagName, ConditionInfo cInfo);

public delegate void DotDelegate(ConditionType eType, int iDotDamage, string szEffect, string szTagName);

/// <summary>What hurts or heals an actor tick by tick, one of each type at most.</summary>
public sealed class DotManager
{
    const float AtOnce = 0.001f;

    readonly OrderedDictionary<ConditionType, DotProperty> m_dicDot = [];

    sealed class DotProperty
    {
        /// <summary>Seconds from tick to tick.</summary>
        public float fDotTime;

        /// <summary>Seconds until the next tick; it runs while there are some.</summary>
        public float fDotAccumTime;

        public int iDotCnt, iDotDamage;
        public string szEffect = "", szTagName = "";
    }

    public event StartDotDelegate? StartDotEvent;
    public event DotDelegate? EndDotEvent, DmgDotEvent;

    /// <inheritdoc cref="TimedConditions.GetEffect"/>
    public string? GetEffect(ConditionType type) =>
        m_dicDot.TryGetValue(type, out var dot) && dot.fDotAccumTime > 0 ? dot.szEffect : null;

    /// <summary>It ticks in the next frame; one that is running already keeps its beat.</summary>
    /// <param name="szTagName">Of whoever has caused it.</param>
    public void AddDot(ConditionType eAddDotType, int iDamage, float fTime, int iCnt, string szEffect, string szTagName,
        ConditionInfo cInfo)
    {
        if (!m_dicDot.TryGetValue(eAddDotType, out var dot))
            m_dicDot[eAddDotType] = dot = new();
        if (dot.fDotAccumTime <= 0)
            dot.fDotAccumTime = AtOnce;
        dot.iDotDamage = iDamage;
        dot.fDotTime = fTime;
        dot.iDotCnt = iCnt;
        dot.szEffect = szEffect;
        dot.szTagName = szTagName;
        StartDotEvent?.Invoke(eAddDotType, iDamage, szEffect, szTagName, cInfo);
    }

    public void Update()
    {
        for (var i = 0; i < m_dicDot.Count; i++)
        {
            var (type, dot) = m_dicDot.GetAt(i);
            if (dot.fDotAccumTime <= 0 || (dot.fDotAccumTime -= Time.Delta) > 0)
                continue;
            if (dot.iDotCnt-- <= 0)
            {
                End(type, dot);
                continue;
            }
            dot.fDotAccumTime += dot.fDotTime;
            DmgDotEvent?.Invoke(type, dot.iDotDamage, dot.szEffect, dot.szTagName);
        }
    }

    public void RemoveAll()
    {
        for (var i = 0; i < m_dicDot.Count; i++)
            if (m_dicDot.GetAt(i) is (var type, { fDotAccumTime: > 0 } dot))
                End(type, dot);
    }

    void End(ConditionType type, DotProperty dot)
    {
        dot.iDotCnt = 0;
        dot.fDotAccumTime = 0;
        EndDotEvent?.Invoke(type, dot.iDotDamage, dot.szEffect, dot.szTagName);
    }
}
