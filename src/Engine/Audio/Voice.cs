using System.Numerics;
using Engine.Core;

namespace Engine.Audio;

/// <summary>A sound while it is heard.</summary>
public sealed class Voice
{
    // Written by the main thread, read by the mixer.
    internal Sound Sound = null!;
    internal SoundCategory Category = null!;
    internal string Id = "";
    internal bool Loops;
    internal Vector2 Place = Vector2.One; // how loud it is on the left and on the right
    internal float Pace = 1; // its pitch goes along

    // The mixer's own.
    internal double Position;
    internal long Delay;
    internal Vector2 Heard;
    internal float Fade = 1, FadeStep;
    internal bool IsNew = true;

    /// <summary>Whether somebody holds it, so that it is never used for another sound.</summary>
    internal bool IsHeld = true;

    internal Voice() { }

    internal Voice(Sound sound, SoundCategory category, string id)
    {
        Sound = sound;
        Category = category;
        Id = id;
    }

    /// <summary>Begins another sound with a voice that the mixer is done with.</summary>
    internal Voice Renew(Sound sound, SoundCategory category, string id)
    {
        Sound = sound;
        Category = category;
        Id = id;
        Place = Vector2.One;
        Position = 0;
        Pace = 1;
        Fade = 1;
        FadeStep = 0;
        IsNew = true;
        IsDone = false;
        return this;
    }

    /// <summary>What it sounds from; when that is gone, it ends where it was.</summary>
    internal Transform? Source;

    public float Volume { get; set; } = 1;

    public bool IsPaused { get; set; }

    /// <summary>It came to its end or was stopped.</summary>
    public bool IsDone { get; internal set; }

    /// <summary>Whether it is being faded out.</summary>
    internal bool IsEnding => FadeStep < 0;

    /// <summary>Seconds of the recording that have been heard.</summary>
    public float Time => (float)(Position / Sound.Rate);

    /// <summary>Ends it softly in so many seconds of real time.</summary>
    public void Stop(float fade = 0)
    {
        if (Delay > 0 || IsPaused || Category.IsPaused)
            IsDone = true; // nobody hears it now
        else
            FadeStep = -1 / (Mixer.Rate * Math.Max(fade, Mixer.ShortestFade));
    }
}
