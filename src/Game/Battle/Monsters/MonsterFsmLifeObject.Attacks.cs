using Game.Render;
using Rules.Fight;
using static Rules.Fight.eMobFsm;

namespace Game.Battle;

// Its normal attack and its skills.
partial class MonsterFsmLifeObject
{
    const float NeverAttacks = -1;

    /// <summary>Seconds from one normal attack to the next, and since the last.</summary>
    float m_fDelayNAttack = 3, m_fAccumDelayNAttack;

    bool IsAttackDue => m_fAccumDelayNAttack > m_fDelayNAttack;

    bool IsInAttackRange => m_fAddNatkAbleDist != NeverAttacks && Gap <= m_fAddNatkAbleDist;

    /// <summary>Counts this step towards its next attack. True if that is due.</summary>
    bool AwaitAttack()
    {
        m_fAccumDelayNAttack += Time.Delta;
        return IsAttackDue;
    }

    eMobFsm Attack()
    {
        m_fAccumDelayNAttack = 0;
        return NAtk;
    }

    /// <summary>
    /// It would strike now. Then it does, and doesn't flinch again: nobody is kept helpless for ever by light blows.
    /// </summary>
    public bool CheckNatkAbleState() => IsAliveTarget()
        && !CheckNoActionStateWithDebuff()
        && AI != eMonsterAI.eAI_Flee
        && IsInAttackRange
        && IsAttackDue;

    public eMobFsm? OnReasonStatusDmg() => AwaitAttack() && CheckNatkAbleState() ? Attack() : null;

    /// <summary>Its normal attack lands, or leaves as a missile. False if it strikes nobody.</summary>
    public bool OnInputCheckNatkSuc(eInputType eNatkType)
    {
        if (!IsRangeObject())
            return Actors.CheckAngleNAttackMobSuc(GameObject, m_fNatkAngle, m_fNatkHitDist, 1, eNatkType, null, 1);
        VezMissileManager.Instance.AttackMissile(
            m_cMonsterInfo.m_uiNormalAttackMissileTIDRef, GameObject, TargetObject, 0, eInputType.eEventNatk);
        return true;
    }

    // ---- Skills

    /// <summary>Begins a skill with the move that its row asks for.</summary>
    public void SetPreSkillAIState(uint uiSkillCode)
    {
        if (SkillOf(uiSkillCode)?.m_iPreSkillAI is >= 0 and <= 2 and var move)
            GoToState(move switch { 1 => Teleport, 2 => RunBack, _ => INSRun }, Boxed.Of(uiSkillCode));
    }

    public void OnEnterINSRunState(uint uiSkillCode)
    {
        SetCurSkillInfo(uiSkillCode);
        StopMoving();
    }

    public eMobFsm? OnReasonStatusINSRun()
    {
        if (!IsAliveTarget() || m_cCurSkillInfo is not { } skill)
            return NIdle;
        if (Gap < skill.m_fSkillUseRange + 0.1f)
            return INS;
        Chase(m_goTargetObject!, RunSpeed, isFromOwnSide: true);
        return null;
    }

    public void OnEnterINSPreState() => PlaySkillAreaEffect(m_cCurSkillInfo?.m_szAreaPreEffect ?? "0");

    /// <summary>What is linked to a skill goes the same way as that; only its own skills are aimed anew.</summary>
    public void OnEnterINSState()
    {
        if (m_cSkillSet!.ContainsSkill(m_uiCurSkillCode))
            OnEnterSlerpTargetLook();
        if (IsBossMonster() && m_cCurSkillInfo?.m_szUICutScene is not (null or "" or "0") and var panel)
            Bus?.OnShowBossSkillUI(panel);
    }

    /// <param name="oParam">The skill that is linked to the one that has ended.</param>
    public eMobFsm OnReasonINSState(out object? oParam)
    {
        oParam = m_cSkillSet!.HasNextSkillID(m_uiCurSkillCode) && !CheckNoActionStateWithDebuff()
            ? Boxed.Of(m_cSkillSet.GetNextSkillID(m_uiCurSkillCode)) : null;
        return oParam == null ? BIdle : INS;
    }

    public override void OnExitINSState()
    {
        if (SecondsToBlow != null) // it has been cut short
            VezEffectManager.Instance.CloseMarks(GameObject, SecondsToClose);
        m_listIgnoreTargets.Clear();
        base.OnExitINSState();
        m_v3AddHitPos = default;
        m_fAddHitAngle = 0;
    }

    public override void SetSlowAniSpeed(float fSlowRate)
    {
        base.SetSlowAniSpeed(fSlowRate);
        if (m_eCurFsm == RunBack)
            SetSpeedStateMotion(fSlowRate);
    }
}
