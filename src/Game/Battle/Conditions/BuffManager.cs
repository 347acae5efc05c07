using Engine.Core;
using Rules.Tables;

namespace Game.Battle;

public delegate void StartBuffDelegate(ConditionType eType, float fRate, float fTime, GameObject? goTarget, string szEffect,
    ConditionInfo cInfo);

public delegate void EndBuffDelegate(ConditionType eType, string szEffect);

/// <summary>What helps an actor just now.</summary>
public sealed class BuffManager : TimedConditions
{
    public event StartBuffDelegate? StartBuffEvent;
    public event EndBuffDelegate? EndBuffEvent;

    /// <summary>One that takes no time begins and never runs: that is a heal.</summary>
    public void AddBuff(ConditionType eAddBuffType, GameObject? goByObject, float fRate, float fTime, string szEffect,
        float fRatePerAttack, ConditionInfo cInfo)
    {
        if (Begin(eAddBuffType, fRate, fTime, szEffect, fRatePerAttack))
            StartBuffEvent?.Invoke(eAddBuffType, fRate, fTime, goByObject, szEffect, cInfo);
    }

    public void RemoveBuff(ConditionType type) => Remove(type);

    public bool IsBuffStatus(ConditionType type) => Running(type) != null;

    public float GetBuffRate(ConditionType type) => Running(type)?.Rate ?? 0;

    public float GetBufRatePerAttack(ConditionType type) => Running(type)?.RatePerAttack ?? 0;

    protected override void OnEnd(ConditionType type, string effect) => EndBuffEvent?.Invoke(type, effect);
}
