using System.Collections;
using System.Numerics;
using Engine.Core;
using Rules.Fight;

namespace Game.Battle;

/// <summary>
/// Stays where it is, and sets off a series of explosions: where its target stood, or without one all round its owner.
/// </summary>
public sealed class ScopeMultiMissileMovement : MissileMovement
{
    const float Nearest = 1.5f, Farthest = 20;

    /// <summary>Seconds from a mark to its explosion, unless the explosion itself is the warning.</summary>
    const float Warning = 0.7f;

    protected override bool NeedsSpeed => false;

    public override void LaunchMissile(uint uiUnitCode, BasicMissileInfo cBasicMissileInfo)
    {
        base.LaunchMissile(uiUnitCode, cBasicMissileInfo);
        var owner = (MissileOwnerObject ?? GameObject).Transform;
        var apart = cBasicMissileInfo.fDelayTime;
        for (var i = 0; i < Row.m_iMissileCnt; i++)
        {
            var place = MissileTargetObject?.Transform.Position
                ?? owner.Position + owner.Forward.Flat().Turned(-90 * (i % 4 + Dice.Value)) * Dice.Range(Nearest, Farthest);
            StartRoutine(DelayExplosionMissile(place, i * apart, cBasicMissileInfo.fHitDelayTime));
        }
        m_fLifeTime = apart * Row.m_iMissileCnt + 2;
    }

    IEnumerator DelayExplosionMissile(Vector3 place, float delay, float hitDelay)
    {
        yield return Wait.Seconds(delay);
        if (ExplosionDecalMissileRes(place, m_fDecalTime) && hitDelay == 0)
            yield return Wait.Seconds(Warning);
        ExplosionMissile(place);
        yield return Wait.Seconds(hitDelay);
        HitAround(place);
    }

    protected override void Fly()
    {
        if (IsSpent)
            RemoveMissile();
        else
            Spend();
    }

    public override void ExplosionMissile(Vector3 v3Pos) => ExplosionMissileRes(v3Pos);
}
