using System.Numerics;
using Engine.Core;
using Rules.Fight;

namespace Game.Battle;

/// <summary>
/// Flies straight for a while, and ends at those whom it touches. All other kinds begin here; those whose names begin with N_
/// are normal attacks, those below <see cref="MissileMovement"/> are skills.
/// </summary>
public class N_MissileMovement : LauncherMovement
{
    protected float m_fLifeTime, m_fAccumLifeTime, m_fSkillScope;
    protected Vector3 m_v3Movedir, m_v3BombStartPos, m_v3BombDestPos;
    protected MissileExpInfo m_cExpInfo;

    bool isLaunched;

    /// <summary>
    /// The way that it has just come in a straight line. All of that touches: a quick one would leap over a thin body.
    /// </summary>
    Vector3 stride;

    /// <summary>At whom it was fired, or whom it has touched last. Never a destroyed one.</summary>
    public GameObject? MissileTargetObject { get => field ? field : null; set; }

    /// <summary>Who fired it. Without him it still flies and explodes, but hurts nobody.</summary>
    public GameObject? MissileOwnerObject { get => field ? field : null; set; }

    protected SkillLifeObject? Owner => MissileOwnerObject?.GetBelow<SkillLifeObject>(inactive: true);

    protected bool IsSpent => m_fAccumLifeTime >= m_fLifeTime;

    /// <summary>Its row's speed says when it arrives, unless the row gives a time.</summary>
    protected virtual bool NeedsSpeed => true;

    public override void LaunchMissile(uint uiUnitCode, BasicMissileInfo cBasicMissileInfo)
    {
        var shot = cBasicMissileInfo;
        isLaunched = true;
        MissileOwnerObject = shot.goOwner;
        MissileTargetObject = shot.goTarget;
        if (shot.goOwner)
            Actors.GetTargetsWithTag(shot.goOwner, m_listTargets);
        m_v3BombStartPos = shot.v3StartPos;
        m_v3BombDestPos = shot.v3DestPos;
        m_v3Movedir = (shot.v3DestPos - shot.v3StartPos).Unit();
        m_fExpScale = shot.fExpResScale;
        m_fDecalScale = shot.fDecalScale;
        m_fDecalTime = shot.fDecalTime;
        m_fSkillScope = shot.fSkillScope;
        m_cExpInfo = new()
        {
            uiSkillCode = shot.uiSkillCode,
            goTarget = shot.goTarget,
            eInputEventType = shot.eInputEventType,
            iSkillSequence = shot.iSkillSequence,
            iNatkSequence = shot.iNatkSequence,
            fSkillAddDmgPer = shot.fSkillAddDmgPer,
        };
        if (m_v3Movedir == default)
            return;
        MoveTo(m_v3BombStartPos, m_v3Movedir);
        if (shot.fProjectileTime != 0)
            m_fLifeTime = shot.fProjectileTime;
        else if (m_fHSpeed > 0)
            m_fLifeTime = Vector3.Distance(m_v3BombStartPos, m_v3BombDestPos) / m_fHSpeed;
        else if (NeedsSpeed)
            ComplainOfSpeed();
    }

    protected void ComplainOfSpeed() => Complain($"Missile {Row.m_uID} has no speed");

    protected sealed override void OnFrame()
    {
        if (isLaunched && !m_bRemovedMissile && Time.Delta > 0)
            Fly();
    }

    /// <summary>Flies on for a frame.</summary>
    protected virtual void Fly()
    {
        if (!FlyStraight())
            return;
        var hasHit = false;
        for (var i = 0; i < m_listTargets.Count; i++)
            if (Touches(m_listTargets[i], out var point))
            {
                ExplosionMissile(point);
                hasHit = true;
            }
        if (hasHit)
            CheckMissileTerms(false);
    }

    public override void ExplosionMissile(Vector3 v3Pos)
    {
        ExplosionMissileRes(v3Pos);
        Owner?.MissileNAttackTarget(MissileTargetObject, m_cExpInfo);
        RemoveMissile();
    }

    /// <summary>Counts as one attack of its owner, for what waits for so many.</summary>
    public virtual void CheckMissileTerms(bool bSatkSuc) => Owner?.CheckMissileTerms(bSatkSuc);

    // ---- Moving

    /// <summary>Takes this frame off its time, and answers how much of the frame that was.</summary>
    protected float Spend()
    {
        var step = Math.Min(Time.Delta, m_fLifeTime - m_fAccumLifeTime);
        m_fAccumLifeTime = step < Time.Delta ? m_fLifeTime : m_fAccumLifeTime + step;
        return step;
    }

    /// <summary>False if its time was over: then it is gone.</summary>
    protected bool FlyStraight()
    {
        if (IsSpent)
        {
            RemoveMissile();
            return false;
        }
        Advance(m_v3Movedir, m_fHSpeed * Spend());
        return true;
    }

    protected void Advance(Vector3 way, float distance)
    {
        MoveTo(Transform.Position + way * distance, way);
        stride = way * distance;
    }

    protected void MoveTo(Vector3 place, Vector3 facing)
    {
        Transform.Position = place;
        stride = default;
        if (facing != default)
            Transform.Rotation = Angles.Towards(facing);
    }

    // ---- Touching

    protected static BaseLifeObject? ActorOf(GameObject? body) => body && body.ActiveSelf ? body.Actor() : null;

    protected static Vector3 MiddleOf(BaseLifeObject actor) =>
        actor.Transform.Position + Vector3.UnitY * (actor.GetHeight(false) / 2);

    /// <summary>Whether it touches somebody, who is its target from then on.</summary>
    /// <param name="point">Where, on the side that it comes from.</param>
    protected bool Touches(GameObject? body, out Vector3 point)
    {
        point = StrikePoint;
        if (ActorOf(body) is not { Transform.Position: var feet } actor)
            return false;
        var level = stride with { Y = 0 };
        var square = level.LengthSquared();
        if (square > 0)
            point -= stride * Math.Clamp(Vector3.Dot(point - feet, level) / square, 0, 1);
        if (!CheckCollisionSuc(feet, point, actor.GetHeight(false), actor.GetRange()))
            return false;
        point = feet with { Y = point.Y } + (Transform.Position - feet).Unit() * (actor.GetRange() / 2);
        MissileTargetObject = body;
        return true;
    }

    protected bool TouchesAnybody(out Vector3 point)
    {
        foreach (var body in m_listTargets)
            if (Touches(body, out point))
                return true;
        point = default;
        return false;
    }

    /// <summary>A target is a line from its feet to its top, with its range all round.</summary>
    public bool CheckCollisionSuc(Vector3 v3TargetPos, Vector3 v3MissileDummyPos, float fTargetHeight, float fTargetRange)
    {
        var height = Math.Clamp(v3MissileDummyPos.Y, v3TargetPos.Y, v3TargetPos.Y + fTargetHeight);
        return Vector3.Distance(v3MissileDummyPos, v3TargetPos with { Y = height }) < m_fDumDist + fTargetRange;
    }

    /// <summary>It won't strike that one again.</summary>
    protected void RemoveTargetList(GameObject? goTarget) => m_listTargets.Remove(goTarget!);
}

/// <summary>Is aimed at its target when it is fired, and then flies straight.</summary>
public sealed class N_TraceMissileMovement : N_MissileMovement;

/// <summary>
/// Is aimed like an <see cref="N_TraceMissileMovement"/>, and hits all round the place where it touches somebody.
/// </summary>
public sealed class N_TraceScopeMissileMovement : N_MissileMovement
{
    public override void ExplosionMissile(Vector3 v3Pos)
    {
        if (m_bRemovedMissile) // two that it touches at once have both been hit by the first explosion
            return;
        ExplosionMissileRes(v3Pos);
        Owner?.MissileNAttackScopeTarget(m_cExpInfo with { fExpScope = m_fExpScale, v3ExpDestPos = v3Pos });
        RemoveMissile();
    }
}
