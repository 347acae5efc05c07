using Rules.Tables;

namespace Game.Battle;

public delegate void StartDebuffDelegate(ConditionType eType, string szEffect, ConditionInfo cInfo);

public delegate void EndDeBuffDelegate(ConditionType eType, string szEffect);

/// <summary>What hinders an actor just now.</summary>
public sealed class DebuffManager : TimedConditions
{
    public event StartDebuffDelegate? StartDebuffEvent;
    public event EndDeBuffDelegate? EndDeBuffEvent;

    /// <summary>One that has been shortened to nothing doesn't begin: it would never end.</summary>
    public void AddDebuff(ConditionType eType, float fRate, float fTime, string szEffect, float fRatePerAttack, ConditionInfo cInfo)
    {
        if (fTime > 0 && Begin(eType, fRate, fTime, szEffect, fRatePerAttack))
            StartDebuffEvent?.Invoke(eType, szEffect, cInfo);
    }

    public bool IsDebuffStatus(ConditionType type) => Running(type) != null;

    public float GetDebuffRate(ConditionType type) => Running(type)?.Rate ?? 0;

    public float GetDeBufRatePerAttack(ConditionType type) => Running(type)?.RatePerAttack ?? 0;

    protected override void OnEnd(ConditionType type, string effect) => EndDeBuffEvent?.Invoke(type, effect);
}
