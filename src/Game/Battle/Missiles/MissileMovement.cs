using System.Numerics;

namespace Game.Battle;

/// <summary>The straight flight of a skill's projectile.</summary>
public class MissileMovement : N_MissileMovement
{
    public override void ExplosionMissile(Vector3 v3Pos)
    {
        ExplosionMissileRes(v3Pos);
        HitTarget(v3Pos);
        RemoveMissile();
    }

    public override void CheckMissileTerms(bool bSatkSuc) => base.CheckMissileTerms(true);

    /// <param name="from">The target is pushed away from there.</param>
    protected void HitTarget(Vector3 from) =>
        Owner?.MissileSAttackTarget(m_cExpInfo with { goTarget = MissileTargetObject, v3ExpDestPos = from });

    /// <summary>Hits all within the size of its explosion.</summary>
    protected void HitAround(Vector3 middle) => Owner?.MissileSAttackScopeExplosion(Around(middle));

    protected MissileExpInfo Around(Vector3 middle) =>
        m_cExpInfo with { fExpScope = m_fExpScale, v3ExpDestPos = middle };
}

/// <summary>Is aimed at its target when it is fired, and then flies straight.</summary>
public sealed class TraceMissileMovement : MissileMovement;

/// <summary>Flies through everybody, and strikes each of them once.</summary>
public class PassMissileMovement : MissileMovement
{
    protected override void Fly()
    {
        if (!FlyStraight() || !TouchesAnybody(out var point))
            return;
        ExplosionMissile(point);
        RemoveTargetList(MissileTargetObject);
        CheckMissileTerms(true);
    }

    public override void ExplosionMissile(Vector3 v3Pos)
    {
        ExplosionMissileRes(v3Pos);
        HitTarget(v3Pos);
    }
}

/// <summary>Flies through everybody, and five times a second strikes one whom it touches.</summary>
public sealed class PassRepeatMissileMovement : PassMissileMovement
{
    const float m_fExpGap = 0.2f;

    float m_fAccumExpGap = m_fExpGap;

    protected override void Fly()
    {
        if (!FlyStraight() || (m_fAccumExpGap += Time.Delta) <= m_fExpGap)
            return;
        m_fAccumExpGap = 0;
        if (TouchesAnybody(out var point))
            ExplosionMissile(point);
        CheckMissileTerms(true);
    }
}
