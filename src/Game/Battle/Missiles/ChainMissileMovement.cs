using System.Numerics;
using Engine.Core;
using Rules.Fight;

namespace Game.Battle;

/// <summary>Flies from the nearest enemy to the next nearest, and so on, until its time is over.</summary>
public sealed class ChainMissileMovement : MissileMovement
{
    public override void LaunchMissile(uint uiUnitCode, BasicMissileInfo cBasicMissileInfo)
    {
        base.LaunchMissile(uiUnitCode, cBasicMissileInfo);
        MissileTargetObject = CheckNearTarget();
    }

    public GameObject? CheckNearTarget()
    {
        var nearest = (GameObject?)null;
        var least = float.MaxValue;
        foreach (var body in m_listTargets)
            if (ActorOf(body)?.IsTargetingAbleObject() == true
                && Vector3.Distance(body.Transform.Position, Transform.Position) is var distance
                && distance <= least)
            {
                nearest = body;
                least = distance;
            }
        return nearest;
    }

    protected override void Fly()
    {
        if (IsSpent)
        {
            RemoveMissile();
            return;
        }
        var step = m_fHSpeed * Spend();
        if (MissileTargetObject.Actor() is not { } target)
        {
            Advance(Transform.Forward, step);
            return;
        }
        var toTarget = MiddleOf(target) - Transform.Position;
        Advance(toTarget.Unit(), Math.Min(step, toTarget.Length()));
        if (toTarget.Length() - step < target.GetRange())
            ExplosionMissile(target.Transform.Position with { Y = Transform.Position.Y });
    }

    public override void ExplosionMissile(Vector3 v3Pos)
    {
        ExplosionMissileRes(v3Pos);
        HitTarget(v3Pos);
        CheckMissileTerms(true);
        RemoveTargetList(MissileTargetObject);
        MissileTargetObject = CheckNearTarget();
    }
}

/// <summary>
/// Strikes its target at once, and is then seen as a beam from its owner to there. Its model is 1 long, along z.
/// </summary>
public sealed class ChainLightMissileMovement : MissileMovement
{
    const float Widest = 4, IntoTheBlue = 10;

    protected override bool NeedsSpeed => false;

    public override void LaunchMissile(uint uiUnitCode, BasicMissileInfo cBasicMissileInfo)
    {
        base.LaunchMissile(uiUnitCode, cBasicMissileInfo);
        m_fLifeTime = MissileTargetObject ? 1 : 0.5f;
        if (MissileTargetObject is not { } target)
            return;
        var point = target.Transform.Position with { Y = Transform.Position.Y };
        ExplosionMissileRes(point, 1);
        ExplosionMissile(point);
    }

    protected override void Fly()
    {
        if (IsSpent || MissileOwnerObject is not { Transform: var owner })
        {
            RemoveMissile();
            return;
        }
        Spend();
        var beam = MissileTargetObject is { } target
            ? target.Transform.Position - owner.Position
            : owner.Forward * IntoTheBlue;
        beam.Y = 0;
        MoveTo(owner.Position with { Y = Transform.Position.Y }, beam.Unit());
        var width = Math.Min(beam.Length() * 0.6f, Widest);
        Transform.LocalScale = new(width, width, beam.Length());
    }

    public override void ExplosionMissile(Vector3 v3Pos)
    {
        HitTarget(v3Pos);
        CheckMissileTerms(true);
    }
}
