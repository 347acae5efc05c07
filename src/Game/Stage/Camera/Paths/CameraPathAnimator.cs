using System.Numerics;
using Engine.Core;

namespace Game.Stage;

/// <summary>Where that which is carried along a path looks: as it did, at the animator's target, or where it goes.</summary>
public enum PathOrientation { None, Target, Ahead }

/// <summary>Carries an object along the <see cref="CameraPath"/> beside it.</summary>
[Order(-60)]
public sealed class CameraPathAnimator : Component
{
    const float LookAhead = 0.01f;

    /// <summary>Units a second.</summary>
    public float PathSpeed = 10, MinimumSpeed = 1;

    /// <summary>Above 0, it stands still at the beginning for so many seconds instead.</summary>
    public float StillSeconds;

    public PathOrientation Orientation;
    public Transform? AnimatedObject, OrientationTarget;

    /// <summary>How far beside the target's own place the carried object looks.</summary>
    public Vector3 TargetOffset;

    public readonly Signal Stopped = new();

    float rest;

    public CameraPath? Path => Get<CameraPath>();

    /// <summary>How much of the path lies behind, from 0 to 1. There it stays until it is stopped.</summary>
    public float Progress { get; private set; }

    public bool IsPlaying { get; private set; }

    public float SpeedAt(CameraPath path, float place)
    {
        var speed = path.Speeds.Count > 0 ? path.SpeedAt(place) : PathSpeed * path.EaseAt(place);
        return Math.Max(speed, Math.Max(MinimumSpeed, 0.01f));
    }

    public void Play()
    {
        Progress = 0;
        rest = 0;
        IsPlaying = true;
        OnLateFrame();
    }

    public void Stop()
    {
        if (!IsPlaying)
            return;
        IsPlaying = false;
        Stopped.Raise();
    }

    protected override void OnDisable() => Stop();

    protected override void OnFrame()
    {
        if (!IsPlaying || (rest -= Time.Delta) > 0)
            return;
        var path = Path;
        var next = Math.Min(1, Progress + ShareASecond(path) * Time.Delta);
        if (path)
            foreach (var delay in path.Delays)
                if (delay.X > Progress && delay.X <= next)
                {
                    next = delay.X;
                    rest = delay.Y;
                }
        Progress = next;
    }

    /// <summary>
    /// The share of the path that a second brings from here. A path without any length is at its end at once.
    /// </summary>
    float ShareASecond(CameraPath? path)
    {
        if (StillSeconds > 0)
            return 1 / StillSeconds;
        return path && path.Length > 0 ? SpeedAt(path, Progress) / path.Length : float.MaxValue;
    }

    protected override void OnLateFrame()
    {
        if (!IsPlaying || !AnimatedObject || Path is not { } path)
            return;
        var place = StillSeconds > 0 ? 0 : Progress;
        AnimatedObject.Position = path.PositionAt(place);
        if (Orientation == PathOrientation.Target && OrientationTarget)
            AnimatedObject.LookAt(OrientationTarget.Position + TargetOffset);
        else if (Orientation == PathOrientation.Ahead)
            AnimatedObject.Rotation = Angles.Towards(path.PositionAt(place + LookAhead) - path.PositionAt(place - LookAhead));
    }
}
