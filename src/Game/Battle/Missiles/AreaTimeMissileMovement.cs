using System.Numerics;
using Engine.Core;
using Rules.Fight;
using static Rules.Fight.eInputType;

namespace Game.Battle;

/// <summary>
/// Flies to a place, and from then on hits all round it again and again. One whose model is "None" is there at once and marks
/// the place first; for this kind that is where its owner stands.
/// </summary>
public class AreaTimeMissileMovement : MissileMovement
{
    /// <summary>Seconds from its launch to its explosion, and so far.</summary>
    protected float m_fExpDelayTime, m_fAccumExpDelayTime;

    /// <summary>How often it has still to hit.</summary>
    protected int m_iAttackCnt;

    /// <summary>How often it hits in all.</summary>
    protected int m_iAttackCntMax;

    float m_fExpTime, m_fReAttackTime, m_fAccumAttackTime;

    protected override bool NeedsSpeed => !IsUnseen;

    bool IsUnseen => Model?.Name is null or "None(Clone)";

    public override void LaunchMissile(uint uiUnitCode, BasicMissileInfo cBasicMissileInfo)
    {
        base.LaunchMissile(uiUnitCode, cBasicMissileInfo);
        m_fExpTime = cBasicMissileInfo.fExpTime;
        m_fReAttackTime = cBasicMissileInfo.fReExpTime;
        m_fExpDelayTime = m_fLifeTime;
        if (m_fReAttackTime <= 0)
        {
            Complain($"Missile {Row.m_uID} has no time between its hits, and so hits once");
            m_fExpTime = m_fReAttackTime = Math.Max(m_fExpTime, 0.1f);
        }
        // 1.2 by 0.4 is three times, whatever rounding makes of it.
        m_iAttackCnt = m_iAttackCntMax = (int)(m_fExpTime / m_fReAttackTime + 1e-4f);
        m_fAccumAttackTime = m_fReAttackTime;
        ReadyExplosion();
        if (!IsUnseen)
            return;
        ExplosionDecalMissile();
        m_fLifeTime = 0;
        m_fExpDelayTime = m_fDecalTime;
        Transform.Position = m_v3BombDestPos;
    }

    protected virtual Vector3 MarkedPlace => MissileOwnerObject?.Transform.Position ?? m_v3BombDestPos;

    void ExplosionDecalMissile()
    {
        m_v3BombDestPos = MarkedPlace;
        if (!ExplosionDecalMissileRes(m_v3BombDestPos, m_fDecalTime))
            m_fDecalTime = 0.001f;
    }

    protected override void Fly()
    {
        if (m_fAccumExpDelayTime < m_fExpDelayTime)
        {
            m_fAccumExpDelayTime += Time.Delta;
            if (m_fLifeTime != 0)
                FlyArc(Math.Min(m_fAccumExpDelayTime / m_fLifeTime, 1));
            if (m_fAccumExpDelayTime >= m_fExpDelayTime && MissileOwnerObject)
                ExplosionMissile(m_v3BombDestPos);
        }
        else if ((m_fAccumAttackTime += Time.Delta) >= m_fReAttackTime)
        {
            m_fAccumAttackTime -= m_fReAttackTime;
            if (m_iAttackCnt-- > 0)
                CheckScopeAttackTarget();
            else
                RemoveMissile();
        }
    }

    /// <summary>Swings round a point below its way.</summary>
    void FlyArc(float part)
    {
        var pivot = (m_v3BombStartPos + m_v3BombDestPos) * 0.15f - Vector3.UnitY;
        var from = m_v3BombStartPos - pivot;
        var to = m_v3BombDestPos - pivot;
        var arm = Vector3.Lerp(from, to, part);
        var axis = Vector3.Cross(from, to).Unit();
        if (axis != default)
        {
            var turn = Quaternion.CreateFromAxisAngle(axis, float.DegreesToRadians(from.AngleTo(to) * part));
            arm = Vector3.Transform(from.Unit(), turn) * float.Lerp(from.Length(), to.Length(), part);
        }
        var place = pivot + arm;
        MoveTo(place, (place - Transform.Position).Unit());
    }

    public override void ExplosionMissile(Vector3 v3Pos)
    {
        Model?.GameObject.SetActive(false);
        ExplosionMissileRes(v3Pos, m_fExpTime, bDelayExp: true);
    }

    /// <summary>Hits all round once.</summary>
    protected virtual void CheckScopeAttackTarget() => HitAround(m_v3BombDestPos);
}

/// <summary>An <see cref="AreaTimeMissileMovement"/> that always goes to the place that it is fired at.</summary>
public class AreaTargetTimeMissileMovement : AreaTimeMissileMovement
{
    protected override Vector3 MarkedPlace => m_v3BombDestPos;
}

/// <summary>Draws those whom it hits to its middle.</summary>
public sealed class AreaTimeGrabMissileMovement : AreaTargetTimeMissileMovement
{
    protected override void CheckScopeAttackTarget() =>
        Owner?.MissileGrabAttackScopeExplosion(Around(m_v3BombDestPos) with { goMissile = GameObject });
}

/// <summary>Throws those whom it hits into the air, and keeps them there for seven hits. It never flies.</summary>
public sealed class AreaGrabUpMissileMovement : AreaTargetTimeMissileMovement
{
    static readonly eInputType[] arrInputtypeSeq =
        [eEventSkillUpAtk, eEventSkill, eEventSkillAirAtk, eEventSkill, eEventSkillAirAtk, eEventSkill, eEventSkill];

    protected override bool NeedsSpeed => false;

    public override void LaunchMissile(uint uiUnitCode, BasicMissileInfo cBasicMissileInfo)
    {
        base.LaunchMissile(uiUnitCode, cBasicMissileInfo);
        m_fLifeTime = 0;
        m_fExpDelayTime = m_fDecalTime;
    }

    protected override void CheckScopeAttackTarget()
    {
        var number = m_iAttackCntMax - m_iAttackCnt - 1;
        if (number >= arrInputtypeSeq.Length)
            return;
        m_cExpInfo.eInputEventType = arrInputtypeSeq[number];
        base.CheckScopeAttackTarget();
    }
}
