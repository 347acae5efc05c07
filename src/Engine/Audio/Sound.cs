using Engine.Assets;
using Raylib_cs;

namespace Engine.Audio;

/// <summary>A recording, ready to be heard. It needs no sound device.</summary>
public sealed unsafe class Sound : Asset
{
    /// <summary>What is heard, left and right in turns.</summary>
    public readonly short[] Samples;

    /// <summary>Frames in a second; one for each ear.</summary>
    public readonly int Rate;

    internal Sound(short[] samples, int rate)
    {
        Samples = samples;
        Rate = rate;
    }

    public int Frames => Samples.Length / 2;

    /// <summary>How long it is, in seconds.</summary>
    public float Length => (float)Frames / Rate;

    /// <summary>Reads one of the usual kinds of file.</summary>
    internal static Func<Sound> Read(AssetFile file)
    {
        var ending = System.IO.Path.GetExtension(file.FullPath);
        var wave = Raylib.LoadWaveFromMemory(ending, file.ReadBytes());
        if (wave.Data == null)
            throw new InvalidDataException($"{file.Path}{ending} is no sound that can be played");
        var rate = (int)wave.SampleRate;
        Raylib.WaveFormat(ref wave, rate, 16, 2);
        var samples = new Span<short>(wave.Data, (int)wave.SampleCount * 2).ToArray();
        Raylib.UnloadWave(wave);
        return () => new(samples, rate);
    }
}
