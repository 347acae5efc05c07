using System.Numerics;
using Engine.Core;
using Game.Stage;
using Game.Tables;

namespace Game.Battle;

/// <summary>How one attack becomes several missiles: where each is aimed, and when it leaves.</summary>
public static class MissilePatterns
{
    const float FarAhead = 50, SkyHigh = 28;
    const int UsualStep = 15;

    /// <summary>Null for an attack of a single missile that leaves at once; that one may have been aimed anew.</summary>
    public static List<BasicMissileInfo>? Spread(BasicMissileInfo shot, MissileInfo row)
    {
        switch (row.m_szMissileType)
        {
            case "N_TraceMissile" or "N_TraceScopeMissile" or "TraceMissile" when shot.goTarget.Actor() is { } target:
                shot.v3DestPos = shot.v3StartPos + FarAhead * (target.GetDummy("Dum_Hit").Transform.Position - shot.v3StartPos).Unit();
                return null;
            case "N_Missile" or "Missile" or "PassMissile" or "PassRepeatMissile" or "GuidedMissile" or "LurkerMissile" or "RevertToMissile":
                return row.m_iMissileCnt > 1 ? ReSetAngleMissile(shot, row) : null;
            case "VScopeMissile" or "VScopeTargetMissile":
                return ReSetRangeVScopeMissile(shot, row, bCenter: row.m_szMissileType == "VScopeMissile");
            case "TraceSoulMissile":
                return ReSetTraceSoulMissile(shot, row);
            case "TraceSoulDecalMissile":
                return ReSetTraceSoulDecalMissile(shot, row);
            case "AreaTargetTimeMissile" or "AreaTimeGrabMissile" or "AreaGrabUpMissile":
                return ReSetRangeAreaMissile(shot, row);
            default:
                return null;
        }
    }

    /// <summary>Styles 1 and 2 sweep to the right and to the left, 3 opens from the middle, all others leave at once.</summary>
    static List<BasicMissileInfo> ReSetAngleMissile(BasicMissileInfo shot, MissileInfo row) => Each(row.m_iMissileCnt, shot, row, (one, i) =>
    {
        var (middle, pair) = ((row.m_iMissileCnt - 1) / 2, (i + 1) / 2);
        var (steps, turn) = row.m_iFireStyle switch
        {
            1 => (i - middle, i),
            2 => (middle - i, i),
            var style => (i % 2 == 1 ? -pair : pair, style == 3 ? pair : 0),
        };
        one.v3DestPos = shot.v3StartPos + FarAhead * Owner(shot).Forward.Flat().Turned(steps * (row.m_iDeg != 0 ? row.m_iDeg : UsualStep));
        one.fDelayTime = turn * row.m_fFireArrayDelay;
    });

    /// <summary>Dealt out among the enemies in reach; a hero among them gets all. Without any they fly ahead.</summary>
    static List<BasicMissileInfo> ReSetTraceSoulMissile(BasicMissileInfo shot, MissileInfo row)
    {
        var targets = InReach(shot, Owner(shot).Position);
        if (targets.Find(one => one.Actor() is PlayerLifeObject) is { } hero)
            targets = [hero];
        return Each(row.m_iMissileCnt, shot, row, (one, i) =>
        {
            Aim(one, targets.Count > 0 ? targets[i % targets.Count] : null, Owner(shot).Position + Owner(shot).Forward * shot.fSkillScope);
            SetOut(one, i);
        });
    }

    /// <summary>One at the nearest enemy's place, the others round it.</summary>
    static List<BasicMissileInfo> ReSetTraceSoulDecalMissile(BasicMissileInfo shot, MissileInfo row)
    {
        var (owner, reach) = (Owner(shot), shot.fSkillScope);
        var middle = VezPlayerManager.Instance.GetSatkAbleNearTarget(owner.GameObject, ref reach, 0)?.Transform.Position ?? owner.Position + 7 * owner.Forward;
        return Each(Math.Max(1, row.m_iMissileCnt), shot, row, (one, i) =>
        {
            Aim(one, null, i == 0 ? middle : middle - owner.Forward.Turned(360f / (row.m_iMissileCnt - 1) * i) * Dice.Range(3f, 7));
            SetOut(one, i);
        });
    }

    /// <summary>A soul first swerves to the side or backwards.</summary>
    static void SetOut(BasicMissileInfo soul, int i) => soul.v3Forward = Owner(soul).Forward.Turned(-(90 + 60 * (i % 3 + Dice.Value)));

    /// <summary>One on each enemy in reach, the target first; the others anywhere round the owner.</summary>
    static List<BasicMissileInfo> ReSetRangeAreaMissile(BasicMissileInfo shot, MissileInfo row)
    {
        var owner = Owner(shot);
        var targets = InReach(shot, owner.Position);
        if (shot.goTarget)
            targets = [shot.goTarget, .. targets.Where(one => one != shot.goTarget)];
        return Each(row.m_iMissileCnt, shot, row, (one, i) => Aim(one, targets.ElementAtOrDefault(i),
            owner.Position + (row.m_iMissileCnt > 1 ? InQuarter(owner.Forward, i) * Dice.Range(0, shot.fSkillScope) : 10 * owner.Forward)));
    }

    /// <summary>The same out of the sky. Style 4 falls straight and in a ring, 5 is thrown by the owner; the others come slanting.</summary>
    static List<BasicMissileInfo> ReSetRangeVScopeMissile(BasicMissileInfo shot, MissileInfo row, bool bCenter)
    {
        var (owner, count, scope) = (Owner(shot), row.m_iMissileCnt, shot.fSkillScope);
        var aimedAt = bCenter ? null : shot.goTarget;
        var middle = aimedAt ? aimedAt.Transform.Position : owner.Position;
        var targets = InReach(shot, middle);
        if (aimedAt)
            targets.Insert(0, aimedAt);
        var (right, depth) = VezCameraManager.Instance.Camera is { Transform: var eye } ? (eye.Right, eye.Forward) : (Vector3.UnitX, Vector3.UnitZ);
        return Each(count, shot, row, (one, i) =>
        {
            Aim(one, targets.ElementAtOrDefault(i), middle + row.m_iFireStyle switch
            {
                4 => count == 1 ? 0.7f * scope * owner.Forward : right.Turned(-360f / count * i) * Dice.Range(0, scope),
                _ when !bCenter => InQuarter(right, i) * Dice.Range(0, scope),
                _ => i == count - 1 ? default : InQuarter(right, i) * (Math.Min(Dice.Range(0f, count + 50) / 5, 14) + 2.5f),
            });
            if (row.m_iFireStyle == 5)
                one.v3DestPos = owner.Position + scope / 2 * owner.Forward;
            else
                one.v3StartPos = one.v3DestPos + SkyHigh * Vector3.UnitY + (row.m_iFireStyle == 4 ? default : 12 * right - depth);
        });
    }

    static List<BasicMissileInfo> Each(int count, BasicMissileInfo shot, MissileInfo row, Action<BasicMissileInfo, int> vary)
    {
        List<BasicMissileInfo> all = [];
        for (var i = 0; i < count; i++)
        {
            all.Add(shot.Copy());
            all[i].fDelayTime = i * row.m_fFireArrayDelay;
            vary(all[i], i);
        }
        return all;
    }

    static void Aim(BasicMissileInfo one, GameObject? target, Vector3 otherwise) =>
        (one.goTarget, one.v3DestPos) = (target, target ? target.Transform.Position : otherwise);

    /// <summary>Any way within the next quarter of the circle, so that few missiles already cover all sides.</summary>
    static Vector3 InQuarter(Vector3 way, int i) => way.Turned(-90 * (i % 4 + Dice.Value));

    static List<GameObject> InReach(BasicMissileInfo shot, Vector3 middle)
    {
        List<GameObject> enemies = [];
        VezPlayerManager.Instance.GetTargetsWithTag(shot.goOwner!, enemies);
        VezPlayerManager.Instance.GetTargetsWithExcludeBroken(enemies);
        return enemies.FindAll(one => Vector3.Distance(one.Transform.Position, middle) < shot.fSkillScope);
    }

    static Transform Owner(BasicMissileInfo shot) => shot.goOwner!.Transform;
}
