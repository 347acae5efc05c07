using Engine.Assets;
using Raylib_cs;

namespace Engine.Audio;

/// <summary>A recording, ready to be heard. It needs no sound device.</summary>
public sealed unsafe class Sound : Asset
{
    internal readonly short[] Samples; // left and right in turns
    internal readonly int Rate;

    /// <param name="samples">Left and right in turns.</param>
    internal Sound(short[] samples, int rate) => (Samples, Rate) = (samples, rate);

    internal int Frames => Samples.Length / 2;

    /// <summary>In seconds.</summary>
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
