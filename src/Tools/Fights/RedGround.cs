using System.Numerics;
using Engine.Core;
using Engine.Graphics.Particles;
using Engine.Input;
using Engine.Space;
using Game.Battle;
using Game.Render;
using Game.Stage;

namespace Tools.Fights;

/// <summary>Where a blow is announced, as a player sees it, and somebody who walks out of there and does nothing else.</summary>
sealed class RedGround
{
    /// <summary>Seconds until he has seen it.</summary>
    const float Reaction = 0.3f;

    /// <summary>Seconds for which a blow has to be announced.</summary>
    public const float Warning = 0.5f;

    const int Ways = 16, Farthest = 9;

    /// <summary>Seconds between two looks.</summary>
    const float Often = 0.1f;

    readonly List<ParticleSystem> shown = [];
    readonly List<(Matrix4x4 Into, float Angle)> areas = [];
    readonly Hand hand = new();
    double next;

    /// <summary>How long the hero has stood on it.</summary>
    public float Seconds { get; private set; }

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
            if (one.Transform.Parent is { } area && AngleOf(area.Name) is { } angle && Matrix4x4.Invert(area.ToWorld, out var into))
                areas.Add((into, angle));
        Seconds = Covers(hero) ? Seconds + Often : 0;
    }

    /// <summary>Goes the shortest way out.</summary>
    public void Leave(Vector3 hero)
    {
        if (Seconds < Reaction)
        {
            Rest();
            return;
        }
        for (var far = 1; far <= Farthest; far++)
            for (var way = 0; way < Ways; way++)
            {
                var yaw = way * 360f / Ways;
                var there = hero + Vector3.Transform(new(0, 0, far), Angles.Yaw(yaw));
                if (Covers(there) || !NavMesh.Current.Nearest(there, 0.5f, -1, out _))
                    continue;
                var stick = float.DegreesToRadians(yaw - Angles.Of(VezCameraManager.Instance.Camera!.Transform.Rotation).Y);
                hand.Tilt(new(MathF.Sin(stick), MathF.Cos(stick)));
                return;
            }
    }

    /// <summary>Lets go of the stick.</summary>
    public void Rest() => hand.Tilt(default);

    bool Covers(Vector3 place)
    {
        foreach (var (into, angle) in areas)
        {
            var (at, isStrip) = (Vector3.Transform(place, into), angle < 0);
            if (isStrip ? Math.Abs(at.X) < 0.5f && at.Z is > 0 and < 1
                : new Vector2(at.X, at.Z).Length() < 1 && Math.Abs(float.RadiansToDegrees(MathF.Atan2(at.X, at.Z))) <= angle / 2)
                return true;
        }
        return false;
    }

    /// <summary>Below 0 for a strip; null for what announces nothing.</summary>
    static float? AngleOf(string effect) => effect.Replace("(Clone)", "") switch
    {
        "Mark" => 360,
        "Area_Square" => -1,
        var name when name.StartsWith("Area_", StringComparison.Ordinal) && float.TryParse(name["Area_".Length..], out var angle) => angle,
        _ => null,
    };
}
