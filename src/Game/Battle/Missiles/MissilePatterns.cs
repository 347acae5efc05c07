using System.Numerics;
using System.Runtime.InteropServices;
using Engine.Core;
using Game.Stage;
using Rules.Fight;
using Rules.Tables;

namespace Game.Battle;

/// <summary>How one attack becomes several missiles: where each is aimed, and when it leaves.</summary>
public static class MissilePatterns
{
    const float SkyHigh = 28;
    const int UsualStep = 15;

    static readonly List<GameObject> targets = new(128);

    /// <summary>
    /// Lists the missiles of an attack. False for a single one that leaves at once; that one may have been aimed anew.
    /// </summary>
    /// <param name="volley">Gets them all, unless there is only that one.</param>
    public static bool Spread(ref BasicMissileInfo shot, MissileInfo row, List<BasicMissileInfo> volley)
    {
        switch (row.m_szMissileType)
        {
            case "N_TraceMissile" or "N_TraceScopeMissile" or "TraceMissile" when shot.goTarget.Actor() is { } target:
                var way = (target.GetDummy("Dum_Hit").Transform.Position - shot.v3StartPos).Unit();
                shot.v3DestPos = shot.v3StartPos + VezMissileManager.FarAhead * way;
                return false;
            case "N_Missile" or "Missile" or "PassMissile" or "PassRepeatMissile" or "GuidedMissile" or "LurkerMissile" or "RevertToMissile"
                when row.m_iMissileCnt > 1:
                ReSetAngleMissile(shot, row, Copies(shot, row.m_iMissileCnt));
                break;
            case "VScopeMissile" or "VScopeTargetMissile":
                ReSetRangeVScopeMissile(shot, row, Copies(shot, row.m_iMissileCnt), bCenter: row.m_szMissileType == "VScopeMissile");
                break;
            case "TraceSoulMissile":
                ReSetTraceSoulMissile(shot, Copies(shot, row.m_iMissileCnt));
                break;
            case "TraceSoulDecalMissile":
                ReSetTraceSoulDecalMissile(shot, Copies(shot, Math.Max(1, row.m_iMissileCnt)));
                break;
            case "AreaTargetTimeMissile" or "AreaTimeGrabMissile" or "AreaGrabUpMissile":
                ReSetRangeAreaMissile(shot, Copies(shot, row.m_iMissileCnt));
                break;
            default:
                return false;
        }
        targets.Clear();
        return true;

        Span<BasicMissileInfo> Copies(in BasicMissileInfo first, int count)
        {
            var before = volley.Count;
            for (var i = 0; i < count; i++)
                volley.Add(first with { fDelayTime = i * row.m_fFireArrayDelay });
            return CollectionsMarshal.AsSpan(volley)[before..];
        }
    }

    /// <summary>Styles 1 and 2 sweep to the right and to the left, 3 opens from the middle, all others leave at once.</summary>
    static void ReSetAngleMissile(in BasicMissileInfo shot, MissileInfo row, Span<BasicMissileInfo> all)
    {
        var ahead = Owner(shot).Forward.Flat();
        var degrees = row.m_iDeg != 0 ? row.m_iDeg : UsualStep;
        var middle = (all.Length - 1) / 2;
        for (var i = 0; i < all.Length; i++)
        {
            var pair = (i + 1) / 2;
            var (steps, turn) = row.m_iFireStyle switch
            {
                1 => (i - middle, i),
                2 => (middle - i, i),
                var style => (i % 2 == 1 ? -pair : pair, style == 3 ? pair : 0),
            };
            all[i].v3DestPos = shot.v3StartPos + VezMissileManager.FarAhead * ahead.Turned(steps * degrees);
            all[i].fDelayTime = turn * row.m_fFireArrayDelay;
        }
    }

    /// <summary>Dealt out among the enemies in reach; a hero among them gets all. Without any they fly ahead.</summary>
    static void ReSetTraceSoulMissile(in BasicMissileInfo shot, Span<BasicMissileInfo> all)
    {
        var owner = Owner(shot);
        FindInReach(shot, owner.Position);
        var hero = targets.Find(static one => one.Actor() is PlayerLifeObject);
        var ahead = owner.Position + owner.Forward * shot.fSkillScope;
        for (var i = 0; i < all.Length; i++)
        {
            var next = targets.Count > 0 ? targets[i % targets.Count] : null;
            Aim(ref all[i], hero ?? next, ahead);
            SetOut(ref all[i], i);
        }
    }

    /// <summary>One at the nearest enemy's place, the others round it.</summary>
    static void ReSetTraceSoulDecalMissile(in BasicMissileInfo shot, Span<BasicMissileInfo> all)
    {
        var owner = Owner(shot);
        var reach = shot.fSkillScope;
        var nearest = Actors.GetSatkAbleNearTarget(owner.GameObject, ref reach, 0);
        var middle = nearest?.Transform.Position ?? owner.Position + 7 * owner.Forward;
        for (var i = 0; i < all.Length; i++)
        {
            Aim(ref all[i], null, i == 0 ? middle : middle - owner.Forward.Turned(360f / (all.Length - 1) * i) * Dice.Range(3f, 7));
            SetOut(ref all[i], i);
        }
    }

    /// <summary>A soul first swerves to the side or backwards.</summary>
    static void SetOut(ref BasicMissileInfo soul, int i) =>
        soul.v3Forward = Owner(soul).Forward.Turned(-(90 + 60 * (i % 3 + Dice.Value)));

    /// <summary>One on each enemy in reach, the target first; the others anywhere round the owner.</summary>
    static void ReSetRangeAreaMissile(in BasicMissileInfo shot, Span<BasicMissileInfo> all)
    {
        var owner = Owner(shot);
        FindInReach(shot, owner.Position);
        if (shot.goTarget)
        {
            targets.Remove(shot.goTarget);
            targets.Insert(0, shot.goTarget);
        }
        for (var i = 0; i < all.Length; i++)
        {
            var way = all.Length > 1
                ? InQuarter(owner.Forward, i) * Dice.Range(0, shot.fSkillScope)
                : 10 * owner.Forward;
            Aim(ref all[i], targets.ElementAtOrDefault(i), owner.Position + way);
        }
    }

    /// <summary>
    /// One on each enemy in reach, the target first, and the others anywhere, all out of the sky. Style 4 falls straight and in
    /// a ring, 5 is thrown by the owner; the others come slanting.
    /// </summary>
    static void ReSetRangeVScopeMissile(in BasicMissileInfo shot, MissileInfo row, Span<BasicMissileInfo> all, bool bCenter)
    {
        var owner = Owner(shot);
        var count = all.Length;
        var scope = shot.fSkillScope;
        var aimedAt = bCenter ? null : shot.goTarget;
        var middle = aimedAt ? aimedAt.Transform.Position : owner.Position;
        FindInReach(shot, middle);
        if (aimedAt)
            targets.Insert(0, aimedAt);
        var (right, depth) = VezCameraManager.Instance.Camera is { Transform: var eye }
            ? (eye.Right, eye.Forward)
            : (Vector3.UnitX, Vector3.UnitZ);
        for (var i = 0; i < count; i++)
        {
            ref var one = ref all[i];
            Aim(ref one, targets.ElementAtOrDefault(i), middle + row.m_iFireStyle switch
            {
                4 => count == 1 ? 0.7f * scope * owner.Forward : right.Turned(-360f / count * i) * Dice.Range(0, scope),
                _ when !bCenter => InQuarter(right, i) * Dice.Range(0, scope),
                _ => i == count - 1
                    ? default
                    : InQuarter(right, i) * (Math.Min(Dice.Range(0f, count + 50) / 5, 14) + 2.5f),
            });
            if (row.m_iFireStyle == 5)
                one.v3DestPos = owner.Position + scope / 2 * owner.Forward;
            else
                one.v3StartPos = one.v3DestPos + SkyHigh * Vector3.UnitY + (row.m_iFireStyle == 4 ? default : 12 * right - depth);
        }
    }

    static void Aim(ref BasicMissileInfo one, GameObject? target, Vector3 otherwise)
    {
        one.goTarget = target;
        one.v3DestPos = target ? target.Transform.Position : otherwise;
    }

    /// <summary>Any way within the next quarter of the circle, so that few missiles already cover all sides.</summary>
    static Vector3 InQuarter(Vector3 way, int i) => way.Turned(-90 * (i % 4 + Dice.Value));

    static void FindInReach(in BasicMissileInfo shot, Vector3 middle)
    {
        Actors.GetTargetsWithTag(shot.goOwner!, targets);
        Actors.GetTargetsWithExcludeBroken(targets);
        for (var i = targets.Count - 1; i >= 0; i--)
            if (Vector3.Distance(targets[i].Transform.Position, middle) >= shot.fSkillScope)
                targets.RemoveAt(i);
    }

    static Transform Owner(in BasicMissileInfo shot) => shot.goOwner!.Transform;
}
