using System.Numerics;
using Engine.Core;

namespace Engine.Audio;

/// <summary>A sound while it is heard.</summary>
public sealed class Voice
{
    // Written by the main thread, read by the mixer.
    internal readonly Sound Sound;
    internal readonly SoundCategory Category;
    internal readonly string Id;
    internal bool Loops;
    internal Vector2 Place = Vector2.One; // how loud it is on the left and on the right

    // The mixer's own.
    internal double Position;
    internal long Delay;
    internal Vector2 Heard;
    internal float Fade = 1, FadeStep;
    internal bool IsNew = true;

    internal Voice(Sound sound, SoundCategory category, string id) => (Sound, Category, Id) = (sound, category, id);

    /// <summary>What it sounds from; when that is gone, it ends where it was.</summary>
    internal Transform? Source;

    public float Volume { get; set; } = 1;

    public bool IsPaused { get; set; }

    /// <summary>Came to its end or was stopped.</summary>
    public bool IsDone { get; internal set; }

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
