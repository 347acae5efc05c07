using Game.App;
using Rules.Fight;
using Rules.Tables;
using static Rules.Fight.ePlayerFsm;

namespace Game.Battle;

// Ordinary blows: what they reach, how fast they come, and the moment in which everything stands still.
partial class PlayerFsmLifeObject
{
    readonly PcNatkContext m_cCurPcNatkContext = new();
    PcNatkContext[] m_arrPcNatkContext = [];
    float m_fRangeNatkAbleSightMaxDist = 12;
    long frameOfLastHit = -1;

    /// <summary>The button was pressed before the next blow could follow.</summary>
    internal bool ReserveNatk { get; private set; }

    /// <summary>Its blows fly: it strikes from where it stands.</summary>
    public override bool IsRangeObject() => m_arrPcNatkContext is [{ uiNatkMissile: not 0 }, ..];

    void SetUpStrikes()
    {
        m_arrPcNatkContext = Tables.PcNormalAttack.GetPcNatkContext(m_szExcelSheetName) ?? [];
        if (IsRangeObject() && CheckNatkContext(GetFsmAniName(NAtk1)))
            m_fRangeNatkAbleSightMaxDist = m_cCurPcNatkContext.fHitRange;
        SetNatkStateMotionSpeed();
        SetSpeedAttackAni(1);
    }

    public void SetNatkStateMotionSpeed()
    {
        var haste = VezGameSystem.IsStandAlone || Attr.Status is not { AttackSpeed: > 0 } stats ? 1 : stats.AttackSpeed;
        for (var state = NAtkDashAtk; state <= NAtk4; state++)
            if (FindStrike(GetFsmAniName(state)) is { } strike)
                SetStateMotionSpeed(state, strike.fAtkSpeed * haste);
    }

    public override void SetSpeedAttackAni(float fSpeedRate)
    {
        for (var state = NAtk1; state <= NAtk4; state++)
            SetMotionSpeed(GetFsmAniName(state), m_arrStateMotionSpeed[(int)state] * fSpeedRate);
    }

    PcNatkContext? FindStrike(string clip)
    {
        foreach (var strike in m_arrPcNatkContext)
            if (strike.szAniName == clip)
                return strike;
        return null;
    }

    /// <summary>Takes up the row of a clip. One without a row reaches as far as the last blow did.</summary>
    bool CheckNatkContext(string szAniName)
    {
        var blow = m_cCurPcNatkContext;
        if (FindStrike(szAniName) is not { } strike)
        {
            blow.eGridType = GridType.SECTOR;
            blow.fHitAngle = m_fNatkAngle;
            blow.fHitRange = m_fNatkHitDist;
            blow.fDamageRate = 1;
            blow.uiNatkMissile = 0;
            return false;
        }
        blow.Copy(strike);
        m_fNatkHitDist = strike.fHitRange;
        m_fNatkPushDist = strike.fPushDist;
        return true;
    }

    /// <summary>The blow lands, or leaves as a missile.</summary>
    internal bool OnInputCheckNatkSuc(eInputType eNatkType, object? oParam)
    {
        CheckNatkContext(m_szCurAniName);
        AddNatkSequence();
        if (m_cCurPcNatkContext.uiNatkMissile == 0)
            return Actors.CheckAngleNAttackSuc(GameObject, m_cCurPcNatkContext, eNatkType, oParam);
        VezMissileManager.Instance.AttackMissile(
            m_cCurPcNatkContext.uiNatkMissile, GameObject, TargetObject, 0, eInputType.eEventNatk);
        return true;
    }

    /// <param name="fRate">Earlier in the clip than this, a press is forgotten.</param>
    internal void OnInputCheckReservedNAttack(float fRate) =>
        ReserveNatk |= !IsBotAll() && (fRate == 0 || IsUpperNormalizedTimeCurAnimation(fRate));

    internal void OnExitNatkState()
    {
        ReserveNatk = false;
        SetVisible(true);
    }

    /// <summary>
    /// Those in front of it stand still for a moment, and so does the hero: also when they fall or are too great to
    /// flinch.
    /// </summary>
    internal bool OnInputEventPause(object? oPauseTime)
    {
        CheckNatkContext(m_szCurAniName);
        if (m_cCurPcNatkContext.uiNatkMissile != 0)
            return true;
        if (!Actors.CheckAngleNAttackSuc(GameObject, m_cCurPcNatkContext, eInputType.eEventPause, oPauseTime)
            && frameOfLastHit != Time.Frame)
            return false;
        SetPauseDelayTime();
        return true;
    }

    internal bool CheckAutoMoveComboAttackAble(float fAddRange) =>
        Actors.GetNatkAbleNearTarget(GameObject, m_fNatkHitDist + fAddRange, GetRange());

    internal bool CheckAutoMoveDashAttackAble() =>
        Actors.GetNatkAbleNearTarget(GameObject, m_fNatkDashAbleSightMaxDist - EdgeOfSight, 0);
}
