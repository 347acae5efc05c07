using System.Runtime.CompilerServices;

namespace Synth;

/// <summary>Plays one note of a tone into a piece.</summary>
static class Voice
{
    const float Rate = Piece.Rate;

    /// <summary>Samples for which pitch, filter and loudness are worked out together.</summary>
    const int Stride = 32;

    /// <param name="halftones">The note; NaN for the tone's own pitch.</param>
    /// <param name="length">Seconds until the note is let go.</param>
    public static void Play(Piece into, Tone tone, float halftones, float at, float length, float loudness, Random chance)
    {
        for (var player = 0; player < tone.Players; player++)
        {
            var seat = tone.Players == 1 ? 0 : 2f * player / (tone.Players - 1) - 1;
            var detune = seat * tone.Detune / 100;
            var pan = Math.Clamp(tone.Pan + seat * tone.Width, -1, 1);
            var gain = loudness * MathF.Pow(10, tone.Gain / 20) / MathF.Sqrt(tone.Players);
            var left = gain * MathF.Sqrt((1 - pan) / 2);
            var right = gain * MathF.Sqrt((1 + pan) / 2);
            Play(into, tone, halftones + detune, detune, (int)(at * Rate), length, left, right, chance);
        }
    }

    // Optimised from the first call on: most of the time that a sound takes is spent here.
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    static void Play(Piece into, Tone tone, float halftones, float detune, int start, float length,
        float left, float right, Random chance)
    {
        var isNote = !float.IsNaN(halftones);
        var note = isNote ? Notes.Hertz(halftones) : 0;
        length = isNote ? length : tone.Fade; // nobody damps a drum
        var sounding = tone.Hold > 0 ? length + tone.Release : Math.Min(tone.Fade, length + tone.Release);
        var frames = (int)((sounding + tone.Rise) * Rate);
        into.Reach(start + frames);
        var leftEar = into.Left;
        var rightEar = into.Right;
        var wave = new Oscillator(tone, isNote ? note : tone.Pitch.From, chance);
        var low = new Filter();
        var high = new Filter();
        var hasLow = tone.Low.From < 18000 || tone.Low.To < 18000;
        var hasHigh = tone.High.From > 20 || tone.High.To > 20;
        var phase = chance.NextSingle();
        var level = 0f;
        var levelStep = 0f;
        var nextLevel = 0f; // it begins in silence
        for (var i = 0; i < frames; i++)
        {
            if (i % Stride == 0)
            {
                var time = i / Rate;
                var part = Math.Min(time / (tone.Hold > 0 ? length : tone.Fade), 1);
                var pitch = isNote ? note : tone.Pitch.At(part) * MathF.Pow(2, detune / 12);
                if (tone.Bend != 0 && time < tone.BendTime)
                    pitch *= MathF.Pow(2, tone.Bend * (1 - time / tone.BendTime) / 12);
                if (tone.Vibrato > 0)
                {
                    var strength = tone.Vibrato * Math.Min(time * 2, 1); // players come into it only after a while
                    pitch *= MathF.Pow(2, MathF.Sin((time * tone.VibratoRate + phase) * MathF.Tau) * strength / 12);
                }
                wave.Tune(pitch, part);
                if (hasLow)
                    low.Tune(tone.Low.At(part), tone.Ring);
                if (hasHigh)
                    high.Tune(tone.High.At(part), 0);
                level = nextLevel;
                nextLevel = Envelope(tone, time + Stride / Rate, length);
                levelStep = (nextLevel - level) / Stride;
            }
            var value = wave.Next();
            if (tone.Drive > 0)
                value = MathF.Tanh(value * (1 + tone.Drive * 8));
            if (hasLow)
                value = low.Low(value);
            if (hasHigh)
                value -= high.Low(value);
            value *= level;
            level += levelStep;
            leftEar[start + i] += value * left;
            rightEar[start + i] += value * right;
        }
    }

    /// <summary>How loud a note is at a time after its beginning, from 0 to 1.</summary>
    static float Envelope(Tone tone, float time, float length)
    {
        const float silence = 6.9f; // a thousandth of the loudness
        var level = time < tone.Rise ? MathF.Sin(time / tone.Rise * MathF.PI / 2)
            : tone.Hold + (1 - tone.Hold) * MathF.Exp(-silence * (time - tone.Rise) / tone.Fade);
        return time <= length ? level : level * MathF.Exp(-silence * (time - length) / tone.Release);
    }
}
