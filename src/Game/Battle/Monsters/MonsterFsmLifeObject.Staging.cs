using System.Collections;
using Engine.Core;
using Game.App;
using Game.Stage;
using Rules.Fight;

namespace Game.Battle;

// How it comes and goes, and its part in cut-scenes.
partial class MonsterFsmLifeObject
{
    public const string BossKillScene = "Event_BossKill";

    /// <summary>It is first seen in the pose of its clip, which may be below the ground.</summary>
    public void OnEnterSpawnState()
    {
        SetVisible(false);
        StartRoutine(SetVisibleEndOfFrame(true));
    }

    /// <summary>Lets a boss see that was told to see nothing until its entrance is over.</summary>
    public void OnExitBossCamState() => ReSetSightRangeInfo(-1);

    public void OnEnterMobCutsceneState()
    {
        if (IsNotMoveMonster())
            SetNavWalkAbleLayer(OpenGround);
        m_cNavMeshAgent?.Enabled = false;
    }

    public void OnExitMobCutsceneState()
    {
        m_cNavMeshAgent?.Enabled = !IsTrapMonster();
        if (IsNotMoveMonster())
            SetNavWalkAbleLayerPre();
    }

    // ---- The end

    /// <summary>Catches up on a death or an escape that came while it was in the air or rising. True if there was one.</summary>
    public bool OnExitCheckDeadState()
    {
        if (IsDying())
            SetFsmInputMsg(eInputType.eDead, Boxed.Of(true));
        else if (IsSpecialMonster() && m_fAccumAliveTime > AliveTime)
            SetFsmInputMsg(eInputType.eEscape);
        else
            return false;
        return true;
    }

    /// <summary>Chooses how it dies; to be asked while it is still in the state that it dies in.</summary>
    public eMobDeadType GetDeadType()
    {
        if (m_eCurFsm == eMobFsm.Down)
            return eMobDeadType.Dead_Down;
        return m_cMonsterInfo.CanFall && Dice.Range(0, 10) < 5 ? eMobDeadType.Dead_KnockDown : eMobDeadType.Dead_Stand;
    }

    public override void OnEnterDeadState(bool bDropItem)
    {
        OnEnterResetKnockDownMoveTime();
        base.OnEnterDeadState(bDropItem);
        if (bDropItem)
            SetDeadDropItem();
        var dying = CurClip?.Length ?? 0;
        Actors.RemoveMonster(m_lSerialID, dying + (IsRaidPhaseMonster() ? LengthOf(eAniName.ePHASE) : 0) + Lingers);
        if (IsRaidPhaseMonster())
            StartRoutine(DelayEventPhase(dying));
        // Whether it is seen just now doesn't matter: its stage would wait for it for ever.
        if (!(IsBrokenObject() || IsTrapMonster() || IsSummonMonster() || IsNpcNormalObject() || IsGimmickMonster()))
            CountAsGone();
        Bus?.MobEnterDeadState(this);
        if (IsBossMonster() && !IsRaidPhaseMonster())
            PlayEventScene(BossKillScene);
        if (!SpiritAbleMob)
            return;
        if (IsScene(SceneType.GameScene) && Tutorials.IsTutorialOngoing())
            StartRoutine(DelayEventScene("Event_Spirit_Goblin_Breaker_EVENT_CUT"));
        CreateDropItemChaseEffect(3);
    }

    /// <summary>It is gone, not killed, and leaves nothing.</summary>
    public void OnEnterEscapeState()
    {
        Actors.RemoveMonster(m_lSerialID, LengthOf(eAniName.eESCAPE) + Lingers);
        CountAsGone();
        RemoveAllBuff();
        StartRoutine(DelayNavMeshOff(0));
        Bus?.MobEnterEscapeState(this);
        SetMinusHp(Attr.HP);
        VitalAction();
    }

    float LengthOf(eAniName clip) => m_cAnimationComponent?[GetAniName(clip)]?.Length ?? 0;

    /// <summary>Counts it as fallen, which may end its fight, or the stage.</summary>
    void CountAsGone()
    {
        VezSpawnManager.Instance.ReduceMonsterCount(this);
        if (m_cSpawnMonster)
            m_cSpawnMonster.ReduceMonsterCount();
    }

    /// <summary>Takes it out of everybody's way after some seconds.</summary>
    public IEnumerator DelayNavMeshOff(float fDelayTime)
    {
        yield return Wait.Seconds(fDelayTime);
        m_cNavMeshAgent?.Enabled = false;
    }

    // ---- Cut-scenes that a stage may have

    public void PlayRaidOverEvent() => PlayRaidScene("OVER_CUT");

    IEnumerator DelayEventPhase(float fDelayTime)
    {
        yield return Wait.Seconds(fDelayTime);
        SetVisible(false);
        PlayRaidScene("CUT");
    }

    void PlayRaidScene(string ending) =>
        GameObject.Find($"Event_Raid_{m_szAniNamePre}_{ending}")?.Get<EventScene>()?.PlayScene(false);

    static IEnumerator DelayEventScene(string szEventName)
    {
        yield return Wait.EndOfFrame;
        PlayEventScene(szEventName);
    }

    static void PlayEventScene(string name) => VezEventSceneManager.Instance.LoadEventScene(name)?.PlayScene(false);
}
