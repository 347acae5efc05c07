using Engine.Core;

namespace Engine.Animation;

/// <summary>
/// Takes one value of its object from a beginning to an end, in real time: a pause of the game does not stop the menu.
/// Each time it is switched on, it plays from its start. Derive from it to move something else.
/// </summary>
public abstract class Tween : Animated
{
    public float Delay;
    public float Duration = 0.3f;
    public Ease Ease;
    public TweenRepeat Repeat;

    /// <summary>Switched on, it rests at its beginning until somebody plays it: for what slides in and out.</summary>
    public bool Waits;

    /// <summary>It has come to the end that it was going to. A tween that repeats never does.</summary>
    public readonly Signal Finished = new();

    float waited, time;
    int way; // 1 forward, -1 back, 0 at rest

    /// <summary>How much of its time has passed, from 0 to 1.</summary>
    public float Progress
    {
        get
        {
            if (Duration > 0)
                return time / Duration;
            return way < 0 ? 0 : 1;
        }
    }

    public bool IsPlaying => way != 0;

    /// <summary>Goes on towards the end from where it is.</summary>
    public void PlayForward() => way = 1;

    /// <summary>Goes back towards the beginning from where it is.</summary>
    public void PlayBack() => way = -1;

    /// <summary>Plays from the beginning, delay included.</summary>
    public void Restart()
    {
        way = 1;
        waited = 0;
        time = 0;
        Apply(Ease.At(0));
    }

    /// <summary>Puts the value where it is after so much of the time (0 to 1), and stays there.</summary>
    public void Stop(float progress)
    {
        way = 0;
        time = progress * Duration;
        Apply(Ease.At(progress));
    }

    /// <summary>Sets the value; 0 is the beginning, 1 the end, and some eases go beyond.</summary>
    protected abstract void Apply(float part);

    protected override void OnEnable()
    {
        base.OnEnable();
        if (Waits)
            Stop(0);
        else
            Restart();
    }

    protected internal override void Advance()
    {
        if (way == 0)
            return;
        var delta = Time.UnscaledDelta;
        if (waited < Delay)
        {
            waited += delta;
            if (waited < Delay)
                return;
            delta = waited - Delay;
        }
        time += way * delta;
        var isOver = way > 0 ? time >= Duration : time <= 0;
        if (isOver && Repeat == TweenRepeat.Loop && Duration > 0)
            time = (time % Duration + Duration) % Duration;
        else if (isOver)
            time = way > 0 ? Duration : 0;
        Apply(Ease.At(Math.Clamp(Progress, 0, 1)));
        if (!isOver || Repeat == TweenRepeat.Loop)
            return;
        way = Repeat == TweenRepeat.PingPong ? -way : 0;
        if (way == 0)
            Finished.Raise();
    }
}
