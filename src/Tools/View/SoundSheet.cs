/*
 * Draws sounds into a grid of cells and sums each one up in a line of numbers. Write moves the
 * canvas to a cell and calls Draw, which puts the caption and wave above the pitches; both steps
 * shift the canvas further, so Write saves and restores it around each cell. Describe serves as
 * caption here and as console text for SoundViewer. Samples are read as interleaved pairs, left
 * and right in turn.
 */
using System.Numerics;
using Engine.Audio;
using SkiaSharp;
using Tools.Listen;

namespace Tools.View;

/// <summary>
/// Sounds as pictures, for those who can't listen: the wave, and below it what pitches there are at each moment, deep ones at
/// the bottom, loud ones bright.
/// </summary>
static class SoundSheet
{
    const int Width = 420, WaveHeight = 50, Height = 170, Gap = 12, Columns = 4;
    const int Window = 2048;
    const float Lowest = 40, Highest = 16000;

    public static void Write(IReadOnlyList<(string Name, Sound Sound)> sounds, string file)
    {
        var columns = Math.Min(Columns, sounds.Count);
        var width = sounds.Count == 1 ? Width * 3 : Width;
        // Rounds up: 5 sounds in 4 columns need 2 rows. The 30 added to each cell's height make
        // room for the caption.
        var rows = (sounds.Count + columns - 1) / columns;
        using var surface = SKSurface.Create(new SKImageInfo(columns * (width + Gap) + Gap, rows * (Height + 30 + Gap) + Gap));
        surface.Canvas.Clear(new(0x10, 0x16, 0x2a));
        for (var i = 0; i < sounds.Count; i++)
        {
            surface.Canvas.Save();
            surface.Canvas.Translate(Gap + i % columns * (width + Gap), Gap + i / columns * (Height + 30 + Gap));
            Draw(surface.Canvas, sounds[i].Name, sounds[i].Sound, width);
            surface.Canvas.Restore();
        }
        using var picture = surface.Snapshot();
        using var png = picture.Encode(SKEncodedImageFormat.Png, 90);
        using var stream = File.Create(file);
        png.SaveTo(stream);
    }

    /// <summary>Length, highest peak, how loud the ear finds its loudest 0.4 seconds, and what of it lies above 1 kHz.</summary>
    public static string Describe(Sound sound)
    {
        var track = new Track();
        var pitches = new Spectrum();
        var piece = new float[Mixer.Rate / 30 * 2];
        var frames = 0;
        // At least 12 pieces of a thirtieth of a second are heard, because loudness is measured
        // over 0.4 seconds; past the end of the sound they are filled with silence.
        for (; frames < 12 || frames * piece.Length < sound.Samples.Length; frames++)
        {
            for (var i = 0; i < piece.Length; i++)
            {
                var at = frames * piece.Length + i;
                piece[i] = at < sound.Samples.Length ? sound.Samples[at] / 32768f : 0;
            }
            track.Hear(frames, piece);
            pitches.Hear(piece);
        }
        // Widened to int first, since the lowest 16-bit value, -32768, has no positive counterpart
        // in its own type.
        var peak = sound.Samples.Max(static sample => Math.Abs((int)sample));
        return $"{sound.Length:0.00} s, peak {Decibels(peak / 32768.0):0.0}, "
            + $"{track.Moments(0, frames).Max():0.0} LUFS, {100 * pitches.Share(1000, 20000):0} % bright";
    }

    /// <summary>
    /// Full scale, 1, gives 0, and 0.5 gives about -6. The lower limit turns silence into -120
    /// instead of minus infinity.
    /// </summary>
    static double Decibels(double value) => 20 * Math.Log10(Math.Max(value, 1e-6));

    static void Draw(SKCanvas canvas, string name, Sound sound, int width)
    {
        DrawWave(canvas, name, sound, width);
        canvas.Translate(0, WaveHeight);
        DrawPitches(canvas, sound, width);
    }

    static void DrawWave(SKCanvas canvas, string name, Sound sound, int width)
    {
        using var font = new SKFont(SKTypeface.Default, 14);
        using var ink = new SKPaint { Color = new(0xee, 0xf2, 0xff), IsAntialias = true };
        using var line = new SKPaint { Color = new(0xf2, 0xc1, 0x4e) };
        canvas.DrawText($"{name}   {Describe(sound)}", 0, 14, SKTextAlign.Left, font, ink);
        canvas.Translate(0, 22);
        var frames = sound.Frames;
        for (var x = 0; x < width; x++)
        {
            // Multiplied as long, because frames times x overflows an int for sounds of a few
            // minutes.
            var from = (int)((long)frames * x / width);
            var to = (int)((long)frames * (x + 1) / width);
            var low = 0;
            var high = 0;
            // Takes at least one frame per column, so a sound with fewer frames than pixels leaves
            // no holes. Only the first channel of each pair is drawn.
            for (var i = from; i < Math.Max(to, from + 1) && i < frames; i++)
            {
                low = Math.Min(low, sound.Samples[2 * i]);
                high = Math.Max(high, sound.Samples[2 * i]);
            }
            // The full 16-bit range fills the 50 pixels: a swing from -16384 to 16384 starts at
            // 12.5 and is 25 high. Silence still gets a line of one pixel.
            var top = WaveHeight / 2f - high * WaveHeight / 65536f;
            canvas.DrawRect(x, top, 1, Math.Max((high - low) * WaveHeight / 65536f, 1), line);
        }
    }

    static void DrawPitches(SKCanvas canvas, Sound sound, int width)
    {
        using var pitches = new SKBitmap(width, Height - WaveHeight);
        var levels = new float[Window / 2];
        for (var x = 0; x < width; x++)
        {
            Analyse(sound, (int)((long)sound.Frames * x / width), levels);
            for (var y = 0; y < pitches.Height; y++)
            {
                // Equal steps upwards multiply the pitch by equal factors, as the ear hears them:
                // halfway between 40 and 16000 Hz lies 800 Hz. At a rate of 44100 that is entry 37
                // of the levels.
                var pitch = Lowest * MathF.Pow(Highest / Lowest, 1 - (y + 0.5f) / pitches.Height);
                var level = levels[Math.Min((int)(pitch / sound.Rate * Window), levels.Length - 1)];
                // -90 dB and less is black, -15 dB and more is full brightness; between them the
                // colour goes from blue through red to yellow.
                var bright = (float)Math.Clamp((Decibels(level) + 90) / 75, 0, 1);
                var red = Math.Clamp(bright * 2 - 0.4f, 0, 1);
                var green = bright * bright;
                var blue = Math.Clamp(bright * 1.2f - green, 0, 1);
                pitches.SetPixel(x, y, new((byte)(255 * red), (byte)(255 * green), (byte)(255 * blue)));
            }
        }
        canvas.DrawBitmap(pitches, 0, 0, SKSamplingOptions.Default);
    }

    /// <summary>How loud each pitch is around a moment.</summary>
    static void Analyse(Sound sound, int at, float[] levels)
    {
        var wave = new Complex[Window];
        // The window is centred on the moment, so for the first column it begins 1024 frames
        // before the sound.
        Spectrum.Take(sound, at - Window / 2, wave);
        Spectrum.Transform(wave);
        // For real input the upper half of the result only mirrors the lower, so half the entries
        // suffice. A magnitude of 512 becomes 1, which is 0 dB.
        for (var i = 0; i < levels.Length; i++)
            levels[i] = (float)(wave[i].Magnitude * 4 / Window);
    }
}
