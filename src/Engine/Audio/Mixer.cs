namespace Engine.Audio;

/// <summary>
/// Adds up all that is heard. It knows no device: whoever asks for the next piece gets it, and a machine
/// without sound asks for none.
/// </summary>
sealed class Mixer
{
    /// <summary>Frames in a second; one for each ear.</summary>
    public const int Rate = 44100;

    /// <summary>The shortest fade, in seconds: a sound that stops at once clicks.</summary>
    public const float ShortestFade = 0.01f;

    const float Loudest = 0.95f;
    const float Recovery = 0.9997f; // for each frame

    readonly Lock gate = new();
    readonly List<Voice> voices = new(64);
    float peak;

    public float Volume { get; set; } = 1;

    public void Add(Voice voice)
    {
        lock (gate)
            voices.Add(voice);
    }

    /// <summary>Removes what has ended, and lists the rest.</summary>
    /// <param name="spare">Gets those that can be used again.</param>
    public void List(List<Voice> into, Stack<Voice>? spare = null)
    {
        into.Clear();
        lock (gate)
        {
            foreach (var voice in voices)
                if (!voice.IsDone)
                {
                    into.Add(voice);
                }
                else if (!voice.IsHeld && spare != null)
                {
                    // Or they would outlive their scene.
                    voice.Sound = null!;
                    voice.Source = null;
                    spare.Push(voice);
                }
            voices.Clear();
            voices.AddRange(into);
        }
    }

    /// <summary>The next piece, left and right in turns.</summary>
    public void Mix(Span<float> into)
    {
        into.Clear();
        lock (gate)
            foreach (var voice in voices)
                Mix(voice, into);
        Limit(into);
    }

    /// <summary>Lets time pass that nobody hears.</summary>
    public void Skip(float seconds)
    {
        lock (gate)
            foreach (var voice in voices)
                if (!voice.IsDone && !voice.IsPaused && !voice.Category.IsPaused)
                    Skip(voice, seconds * Rate);
    }

    /// <summary>Adds the next piece of one voice.</summary>
    public static void Mix(Voice voice, Span<float> into)
    {
        if (voice.IsDone || voice.IsPaused || voice.Category.IsPaused)
            return;
        var first = (int)Math.Min(voice.Delay, into.Length / 2);
        voice.Delay -= first;
        if (first == into.Length / 2)
            return;
        // Loudness changes evenly over the piece, so that nothing clicks.
        var aim = voice.Place * (voice.Volume * voice.Category.Volume);
        var heard = voice.IsNew ? aim : voice.Heard;
        voice.IsNew = false;
        var step = (aim - heard) / (into.Length / 2 - first);
        var pace = (double)voice.Sound.Rate / Rate * voice.Pace;
        var samples = voice.Sound.Samples;
        var frames = voice.Sound.Frames;
        var afterLast = voice.Loops ? 0 : frames - 1; // the last frame of a loop leads over to its first one
        for (var i = first * 2; i < into.Length; i += 2)
        {
            if (voice.Position >= frames)
            {
                if (!voice.Loops || frames == 0)
                {
                    voice.IsDone = true;
                    return;
                }
                voice.Position -= frames;
            }
            var at = (int)voice.Position;
            var between = (float)(voice.Position - at);
            var next = at + 1 < frames ? at + 1 : afterLast;
            heard += step;
            var gain = heard * (voice.Fade / short.MaxValue);
            into[i] += gain.X * float.Lerp(samples[2 * at], samples[2 * next], between);
            into[i + 1] += gain.Y * float.Lerp(samples[2 * at + 1], samples[2 * next + 1], between);
            voice.Position += pace;
            voice.Fade = Math.Min(voice.Fade + voice.FadeStep, 1);
            if (voice.Fade <= 0)
            {
                voice.IsDone = true;
                return;
            }
        }
        voice.Heard = aim;
    }

    static void Skip(Voice voice, float frames)
    {
        var waits = (long)Math.Min(voice.Delay, frames);
        voice.Delay -= waits;
        frames -= waits;
        voice.Position += frames * voice.Sound.Rate / Rate * voice.Pace;
        voice.Fade = Math.Min(voice.Fade + voice.FadeStep * frames, 1);
        if (voice.Loops && voice.Sound.Frames > 0)
            voice.Position %= voice.Sound.Frames;
        voice.IsDone = voice.Fade <= 0 || voice.Position >= voice.Sound.Frames;
    }

    /// <summary>Turns all down for a moment when much comes together, instead of cutting it off.</summary>
    public void Limit(Span<float> piece)
    {
        for (var i = 0; i < piece.Length; i += 2)
        {
            var left = piece[i] * Volume;
            var right = piece[i + 1] * Volume;
            peak = Math.Max(peak * Recovery, Math.Max(Math.Abs(left), Math.Abs(right)));
            var gain = peak > Loudest ? Loudest / peak : 1;
            piece[i] = left * gain;
            piece[i + 1] = right * gain;
        }
    }
}
