using System.Numerics;
using Engine.Core;
using Engine.Graphics.Particles;
using Engine.Input;
using Game.Battle;
using Game.Model;
using Game.Render;
using Game.Stage;
using Rules.Fight;

namespace Tools.Fights;

/// <summary>Where a blow is announced, as a player sees it, and somebody who walks out of there and does nothing else.</summary>
sealed class RedGround
{
    /// <summary>Seconds until he has seen it.</summary>
    const float Reaction = 0.3f;

    /// <summary>Seconds for which a blow has to be announced.</summary>
    const float Warning = 0.5f;

    /// <summary>Seconds after it for which what has been announced may still come: waves take their time.</summary>
    const float Echo = 1.5f;

    /// <summary>In place of an angle: 1 wide, and 1 straight ahead.</summary>
    const float Strip = -1;

    /// <summary>Seconds for which he waits outside. Then he fights on, though the ground may still burn.</summary>
    const float Patience = 1;

    const int Ways = 16, Farthest = 9;

    /// <summary>Half of a hero's width: who has a foot on it is hit.</summary>
    const float Body = 0.5f;

    /// <summary>Seconds between two looks.</summary>
    const float Often = 0.1f;

    readonly List<ParticleSystem> shown = [];
    readonly List<(Matrix4x4 Into, float Angle)> areas = [];
    readonly List<MonsterFsmLifeObject> monsters = [];
    readonly Dictionary<MonsterFsmLifeObject, double> begun = [];
    readonly Hand hand = new();
    double next, outside, warned = double.MinValue;
    Vector3? left;

    /// <summary>How long the hero has stood on it.</summary>
    public float Seconds { get; private set; }

    /// <summary>He has stood there, or seen somebody wind up, for long enough to know of what hits him now.</summary>
    public bool HasWarned => Time.Now - warned < Echo;

    public void Look(Vector3 hero)
    {
        if (Time.Now < next)
            return;
        next = Time.Now + Often;
        shown.Clear();
        areas.Clear();
        VezPlayerManager.Instance.GameObject.GetAllBelow(shown);
        VezEffectManager.Instance.GameObject.GetAllBelow(shown);
        VezMissileManager.Instance.GameObject.GetAllBelow(shown);
        foreach (var one in shown)
            if (one.Width != 1
                && one is { Facing: ParticleFacing.Ground, IsPlaying: true }
                && Matrix4x4.Invert(one.Transform.ToWorld, out var lane))
            {
                var length = one.Size.Highest;
                var scale = Matrix4x4.CreateScale(1 / (length * one.Width), 1, 1 / length);
                areas.Add((lane * scale * Matrix4x4.CreateTranslation(0, 0, 0.5f), Strip));
            }
            else if (one.Transform.Parent is { } area
                && AngleOf(area.Name) is { } angle
                && Matrix4x4.Invert(area.ToWorld, out var into))
                areas.Add((into, angle));
        Seconds = Covers(hero) ? Seconds + Often : 0;
        if (Seconds >= Warning || IsSomebodyWindingUp())
            warned = Time.Now;
    }

    /// <summary>Goes the shortest way out, rolling if he can, and waits there until the blow has fallen.</summary>
    public void Leave(BaseLifeObject hero)
    {
        if (Seconds >= Reaction && WayOut(hero) is { } yaw)
        {
            var stick = float.DegreesToRadians(yaw - Angles.Of(VezCameraManager.Instance.Camera!.Transform.Rotation).Y);
            Play(eAutoMode.Mode_None);
            hand.Tilt(new(MathF.Sin(stick), MathF.Cos(stick)));
            if (VezControllerManager.Instance.IsJoystickMove) // or he would roll where he looks
                VezControllerManager.Instance.OnActiveSkill(ActiveSlotType.EVA_SKILL, false);
            left ??= hero.Transform.Position;
            outside = Time.Now;
        }
        else if (Seconds == 0)
        {
            Rest();
            var waits = left is { } place && Covers(place) && Time.Now - outside < Patience;
            Play(waits ? eAutoMode.Mode_None : eAutoMode.Mode_Skill);
            if (!waits)
                left = null;
        }
    }

    /// <summary>Lets go of the stick.</summary>
    public void Rest() => hand.Tilt(default);

    /// <summary>Each change stops him.</summary>
    static void Play(eAutoMode mode)
    {
        if (VezControllerManager.Instance.EAutoMode != mode)
            VezControllerManager.Instance.EAutoMode = mode;
    }

    float? WayOut(BaseLifeObject hero)
    {
        var shut = 0;
        for (var far = 1; far <= Farthest; far++)
            for (var way = 0; way < Ways; way++)
            {
                var yaw = way * 360f / Ways;
                var there = hero.Transform.Position + Vector3.Transform(new(0, 0, far), Angles.Yaw(yaw));
                if (!hero.CheckValidPosition(there, out _, 0.3f))
                    shut |= 1 << way;
                if ((shut & 1 << way) == 0 && !Covers(there))
                    return yaw;
            }
        return null;
    }

    bool IsSomebodyWindingUp()
    {
        monsters.Clear();
        VezPlayerManager.Instance.GameObject.GetAllBelow(monsters);
        var isSo = false;
        foreach (var one in monsters)
            if (one.IsDying() || one.CurFsm is not (eMobFsm.INS or eMobFsm.INSPre or eMobFsm.INSPreLoop))
                begun.Remove(one);
            else if (!begun.TryAdd(one, Time.Now))
                isSo |= Time.Now - begun[one] >= Warning;
        return isSo;
    }

    /// <param name="body">Half the width of somebody who stands there. Below 0, he has to be so far inside.</param>
    public bool Covers(Vector3 place, float body = Body)
    {
        foreach (var (into, angle) in areas)
        {
            var at = Vector3.Transform(place, into);
            var wide = body * Vector3.TransformNormal(Vector3.UnitX, into).Length();
            var far = body * Vector3.TransformNormal(Vector3.UnitZ, into).Length();
            var isInside = angle == Strip
                ? Math.Abs(at.X) < 0.5f + wide && at.Z > -far && at.Z < 1 + far
                : new Vector2(at.X, at.Z).Length() < 1 + far
                    && Math.Abs(float.RadiansToDegrees(MathF.Atan2(at.X, at.Z))) <= angle / 2;
            if (isInside)
                return true;
        }
        return false;
    }

    /// <summary>Null for what announces nothing.</summary>
    static float? AngleOf(string effect)
    {
        var name = effect.Replace("(Clone)", "");
        if (name is "Mark" or "Pool_Fire" or "Pool_Poison" or "Pool_Sand" or "Pool_Water")
            return 360;
        if (name == "Area_Square")
            return Strip;
        return name.StartsWith("Area_", StringComparison.Ordinal) && float.TryParse(name["Area_".Length..], out var angle)
            ? angle
            : null;
    }
}
