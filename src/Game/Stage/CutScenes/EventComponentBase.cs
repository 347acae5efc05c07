using Engine.Core;

namespace Game.Stage;

public enum eEventComponentType
{
    ActorAnim, ActorPath, ActorMove, ActorControl, ActorTalkbox, ActorSmallTalk, Sound, Effect, BreakableObject,
    CameraPath, CameraState, CameraControl, CameraAnim, PauseGame, TimeScale, PopupUI, Max,
}

/// <summary>
/// A clip of an <see cref="EventScene"/>. It is prepared when the scene is played, played at its time, forwarded until it is
/// over, stopped, and cleaned up with all others when the scene ends.
/// </summary>
public abstract class EventComponentBase : Component
{
    /// <summary>When the clip begins, in seconds of its scene.</summary>
    public float m_startTime;

    /// <summary>How many seconds the clip lasts. One that can tell by itself does so when none are given.</summary>
    public float m_length;

    /// <summary>How many seconds the clip lasts beyond its length.</summary>
    public float m_endWait;

    public float StartTime { get => m_startTime; set => m_startTime = Math.Max(0, value); }

    public float Length { get => m_length; set => m_length = Math.Max(0, value); }

    public float EndWait => m_endWait;

    public float TotalLength => m_length + m_endWait;

    public float EndTime => m_startTime + TotalLength;

    /// <summary>Seconds since the clip began.</summary>
    public float SeekTime { get; private set; }

    protected virtual float MeasuredLength => 0;

    public abstract eEventComponentType GetEventType();

    /// <summary>What it is, in a few words for whoever makes the scene.</summary>
    public virtual string GetDesc() => GetEventType().ToString();

    internal void Measure()
    {
        if (m_length == 0)
            Length = MeasuredLength;
    }

    /// <summary>False leaves it out this time.</summary>
    public virtual bool Prepare() => GameObject.ActiveSelf;

    public virtual void Play() { }

    public virtual void Forward(float time) => SeekTime += time;

    public virtual bool IsOver() => SeekTime >= TotalLength;

    public virtual void Stop() { }

    public virtual void Cleanup() => SeekTime = 0;

    /// <summary>About how many seconds an animator needs for its path.</summary>
    /// <param name="precision">The share of the path between two looks at its speed.</param>
    public static float CalcurateApproxPathTime(CameraPathAnimator? pathAnimator, float precision = 0.01f)
    {
        if (!pathAnimator || pathAnimator.Path is not { } path)
            return 0;
        var sum = path.Delays.Sum(delay => delay.Y);
        for (var place = 0f; place <= 1; place += precision)
        {
            var whole = pathAnimator.StillSeconds > 0
                ? pathAnimator.StillSeconds
                : path.Length / pathAnimator.SpeedAt(path, place);
            sum += precision * whole;
        }
        return sum;
    }
}
