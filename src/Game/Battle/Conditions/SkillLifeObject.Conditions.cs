using Engine.Core;
using Engine.Graphics;
using Game.App;
using Game.Render;
using Rules.Fight;
using Rules.Tables;
using static Rules.Tables.ConditionType;

namespace Game.Battle;

// What conditions do to it while they last.
partial class SkillLifeObject : IConditions
{
    const string SlowSign = nameof(eCommonEffect.Debuff_Slow_Head);

    static readonly Color poisoned = new(0, 0.6933333f, 0.37960786f);

    readonly DotManager m_cDotManager = new();
    bool isReflecting;

    public BuffManager Buff { get; } = new();
    public DebuffManager DeBuff { get; } = new();

    /// <summary>A server decides on damage and healing.</summary>
    protected static bool IsSyncScene => VezSceneManager.IsInstance() && VezSceneManager.Instance.IsSyncScene();

    public bool IsFrozen => IsDebuffStatus(DEBUFF_FREEZING);

    public bool IsBuffStatus(ConditionType eType) => Buff.IsBuffStatus(eType);

    public bool IsDebuffStatus(ConditionType eType) => DeBuff.IsDebuffStatus(eType);

    public bool Has(ConditionType type) => IsBuffStatus(type) || IsDebuffStatus(type);

    public float RateOf(ConditionType type) => Buff.GetBuffRate(type) + DeBuff.GetDebuffRate(type);

    public bool CheckNoActionStateWithDebuff() => IsDebuffStatus(DEBUFF_STUN) || IsDebuffStatus(DEBUFF_SLEEP);

    public bool IsUnderAttackAbleBuffState(bool bUnderAttackSkill) =>
        !IsBuffStatus(bUnderAttackSkill ? BUFF_IMMUNE_SATK : BUFF_IMMUNE_NATK);

    /// <summary>Whether a blow that has been dealt comes through its buffs. If not, the log of hits is told.</summary>
    protected bool IsUnderAttackAbleBuffState(BaseLifeObject? attacker, bool bUnderAttackSkill) =>
        IsUnderAttackAbleBuffState(bUnderAttackSkill) || HitLog.Note(attacker, this, Miss.Immune);

    void InitBuffEvent()
    {
        Buff.StartBuffEvent += OnStartBuffEvent;
        Buff.EndBuffEvent += OnEndBuffEvent;
        DeBuff.StartDebuffEvent += OnStartDebuffEvent;
        DeBuff.EndDeBuffEvent += OnEndDeBuffEvent;
        m_cDotManager.StartDotEvent += OnStartDotEvent;
        m_cDotManager.EndDotEvent += OnEndDotEvent;
        m_cDotManager.DmgDotEvent += OnDmgDotEvent;
    }

    public void UpdateBuff()
    {
        Buff.Update();
        DeBuff.Update();
        m_cDotManager.Update();
    }

    public void RemoveAllBuff()
    {
        Buff.RemoveAll();
        DeBuff.RemoveAll();
        m_cDotManager.RemoveAll();
    }

    /// <summary>Before the damage of a hit: it wakes.</summary>
    public void UnderAttackDebuffPre() => DeBuff.Remove(DEBUFF_SLEEP);

    /// <summary>After the damage of a hit: some of it goes back to the attacker, or heals the attacker.</summary>
    public void UnderAttackDebuff(BaseLifeObject cAttacker)
    {
        var damage = DamagePipe.CurrentDamage;
        if (IsBuffStatus(BUFF_REFLECT_DAMAGED) && !isReflecting)
        {
            isReflecting = true; // two mirrors would never be done
            cAttacker.UnderFixedDmgAttack(this, (int)(Buff.GetBuffRate(BUFF_REFLECT_DAMAGED) * damage));
            isReflecting = false;
        }
        if (cAttacker is SkillLifeObject { Buff: var theirs } && theirs.IsBuffStatus(BUFF_DRAIN_HEALTH)
            && Dice.Value <= theirs.GetBufRatePerAttack(BUFF_DRAIN_HEALTH) && !IsSyncScene)
            cAttacker.UnderHeal((int)(theirs.GetBuffRate(BUFF_DRAIN_HEALTH) * damage));
        if (!IsSyncScene && cAttacker.Attr.LifeOfHit(hasKilled: Attr.IsDead() && !IsBrokenObject()) is > 0 and var life)
            cAttacker.UnderHeal(life);
    }

    // ---- Buffs

    void OnStartBuffEvent(ConditionType eType, float fRate, float fTime, GameObject? goTarget, string szEffect, ConditionInfo cInfo)
    {
        SetStat(eType, fRate);
        if (eType == BUFF_HEAL_FIX && !IsSyncScene)
            UnderHeal((int)fRate);
        else if (eType == BUFF_HEAL_PER && !IsSyncScene && goTarget.Actor() is { } healer)
            UnderHeal(healer, fRate);
        else if (ConditionRules.EndedBy(eType) is { } over)
            Buff.RemoveBuff(over);
        ShowStart(szEffect, cInfo);
    }

    void OnEndBuffEvent(ConditionType eType, string szEffect)
    {
        SetStat(eType, 0);
        ShowEnd(eType, szEffect);
    }

    void SetStat(ConditionType type, float rate) => this.SetStat(Attr.StatusBuff, type, rate);

    // ---- Debuffs

    void OnStartDebuffEvent(ConditionType eType, string szEffect, ConditionInfo cInfo)
    {
        SetStat(eType, 0);
        switch (eType)
        {
            case DEBUFF_STUN or DEBUFF_SLEEP:
                SetFsmInputMsg(eInputType.eSDamageStun);
                break;
            case DEBUFF_FREEZING:
                SetFsmInputMsg(eInputType.eSDamageFreeze);
                Halt();
                VezEffectManager.Instance.HoldMarks(GameObject, true);
                StopMoving();
                SetNavWalkAbleLayer(AnchorMask);
                break;
            case DEBUFF_SLOW:
                SetSlowRate(this.Speed());
                PlayConditionEffect(SlowSign);
                break;
        }
        if (ConditionRules.TermsOf(eType) is not TermsType.NONE and var terms)
            ReportTerms(terms);
        if (eType is >= DEBUFF_STUN and <= DEBUFF_SLEEP)
            ApplyCounter();
        ReportTerms(TermsType.GET_DEBUFF);
        ShowStart(szEffect, cInfo);
    }

    void OnEndDeBuffEvent(ConditionType eType, string szEffect)
    {
        SetStat(eType, 0);
        switch (eType)
        {
            case DEBUFF_STUN or DEBUFF_SLEEP when !CheckNoActionStateWithDebuff():
                SetFsmInputMsg(eInputType.eSDamageStopStun);
                break;
            case DEBUFF_FREEZING:
                Thaw();
                break;
            case DEBUFF_SLOW:
                SetSlowRate(this.Speed());
                StopConditionEffect(SlowSign);
                break;
        }
        if (eType == DEBUFF_CONDITION_COUNTER || IsDebuffStatus(DEBUFF_CONDITION_COUNTER))
        {
            SetStat(DEBUFF_ELECTRIC, 0);
            ApplyCounter();
        }
        ShowEnd(eType, szEffect);
    }

    /// <summary>Lets it move again, and makes up for a stun that has begun or ended in the ice and was not heard of.</summary>
    void Thaw()
    {
        GoOn();
        VezEffectManager.Instance.HoldMarks(GameObject, false);
        SetSpeedStateMotion(1);
        SetSpeedAttackAni(m_fNatkSpeedRate + 1);
        SetSlowAniSpeed(m_fSlowRate);
        SetNavWalkAbleLayerPre();
        SetFsmInputMsg(eInputType.eSDamageStopFreeze);
        SetFsmInputMsg(CheckNoActionStateWithDebuff() ? eInputType.eSDamageStun : eInputType.eSDamageStopStun);
    }

    void SetSlowRate(float rate)
    {
        m_fSlowRate = rate;
        if (!IsFrozen)
            SetSlowAniSpeed(rate);
    }

    /// <summary>Who is marked by a counter loses defence while anything else hinders it.</summary>
    void ApplyCounter()
    {
        for (var type = DEBUFF_STUN; type <= DEBUFF_SLEEP && IsDebuffStatus(DEBUFF_CONDITION_COUNTER); type++)
            if (IsDebuffStatus(type))
            {
                var loss = -DeBuff.GetDebuffRate(DEBUFF_CONDITION_COUNTER);
                Attr.StatusBuff.SetValue(StatusType.DEF, Math.Min(Attr.StatusBuff.DEF, loss));
            }
    }

    // ---- Ticks

    void OnStartDotEvent(ConditionType eType, int iDotDamage, string szEffect, string szTagName, ConditionInfo cInfo)
    {
        if (eType == DOT_POISON)
            SetMainColor(poisoned);
        ShowStart(szEffect, cInfo);
    }

    void OnDmgDotEvent(ConditionType eType, int iDotDamage, string szEffect, string szTagName)
    {
        if (eType is DOT_POISON or DOT_FIRE or DOT_BLEED && !IsSyncScene)
            UnderAttackGiven(iDotDamage, szTagName);
        else if (eType == DOT_HEALTH_RECOVERY && !IsSyncScene)
            UnderHeal(iDotDamage);
    }

    void OnEndDotEvent(ConditionType eType, int iDotDamage, string szEffect, string szTagName)
    {
        if (eType == DOT_POISON)
            SetMainColor(Color.White);
        ShowEnd(eType, szEffect);
    }

    // ---- On the body, and for the player's hero and for bosses on the screen

    void ShowStart(string effect, ConditionInfo row)
    {
        PlayConditionEffect(effect);
        OnUIStartBuff(row);
    }

    void ShowEnd(ConditionType type, string effect)
    {
        StopConditionEffect(effect);
        OnUIEndBuff(type);
    }

    GameProxy? PlayerIcons => Actors.IsMainPlayer(GameObject) ? Bus : null;

    /// <summary>The bar at the top of the screen is about it.</summary>
    protected virtual bool HasBossBar => false;

    GameProxy? BossIcons => HasBossBar ? Bus : null;

    public void OnUIStartBuff(ConditionInfo cInfo)
    {
        if (cInfo.m_szIconResource is "0" or "")
            return;
        PlayerIcons?.OnStartPlayerBuff(cInfo);
        BossIcons?.OnStartBossBuff(cInfo);
    }

    public void OnUIEndBuff(ConditionType eType)
    {
        PlayerIcons?.OnEndPlayerBuff(eType);
        BossIcons?.OnEndBossBuff(eType);
    }

    public void OnUIResetBuff()
    {
        PlayerIcons?.OnResetPlayerBuff();
        BossIcons?.OnResetBossBuff();
    }
}
