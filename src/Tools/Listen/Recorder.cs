using Engine.Audio;
using Engine.Core;
using Game.App;
using Synth;

namespace Tools.Listen;

/// <summary>Hears what a world sounds like, frame by frame, and takes it apart. The world needs no sound device.</summary>
sealed class Recorder
{
    const int PieceFrames = Mixer.Rate / 30;

    readonly SoundService sounds;
    readonly float[] one = new float[PieceFrames * 2];
    readonly float[] effects = new float[PieceFrames * 2];
    readonly float[] music = new float[PieceFrames * 2];
    readonly Spectrum spectrum = new();
    readonly Dictionary<string, int> missed = [];
    double placed, apart;

    public Recorder(World world)
    {
        sounds = world.Service<SoundService>();
        sounds.IsHeard = true; // or it would let time pass by itself
        sounds.Missed = id => missed[id] = missed.GetValueOrDefault(id) + 1;
    }

    public readonly Piece Whole = new();
    public readonly Track All = new(), Music = new(), Effects = new();

    /// <summary>Each sound by its name, but for music.</summary>
    public readonly Dictionary<string, Track> Sounds = [];

    /// <summary>What was asked for and stayed silent, and how often.</summary>
    public IReadOnlyDictionary<string, int> Missed => missed;

    public int Frames { get; private set; }

    /// <summary>The part of the effects that lies between two pitches.</summary>
    public double Share(float from, float to) => spectrum.Share(from, to);

    /// <summary>Decibels by which one ear hears more than the other of what has a place, on the average.</summary>
    public double Width => apart / Math.Max(placed, 1e-12);

    /// <summary>After each frame of the game.</summary>
    public void Hear()
    {
        Array.Clear(effects);
        Array.Clear(music);
        foreach (var voice in sounds.Voices)
        {
            var isNew = voice.IsNew && voice.Delay < PieceFrames;
            Array.Clear(one);
            Mixer.Mix(voice, one);
            var isMusic = voice.Category.Name == nameof(eAudioCategory.BGM);
            var into = isMusic ? music : effects;
            for (var i = 0; i < one.Length; i++)
                into[i] += one[i];
            if (isMusic)
                continue;
            if (!Sounds.TryGetValue(voice.Id, out var track))
                track = Sounds[voice.Id] = new();
            track.Starts += isNew ? 1 : 0;
            var power = track.Hear(Frames, one);
            if (voice.Source)
            {
                placed += power;
                apart += power * Math.Abs(20 * Math.Log10(voice.Place.X / voice.Place.Y));
            }
        }
        Music.Hear(Frames, music);
        Effects.Hear(Frames, effects);
        spectrum.Hear(effects);
        for (var i = 0; i < music.Length; i++)
            music[i] += effects[i];
        sounds.Mixer.Limit(music);
        All.Hear(Frames++, music);
        for (var i = 0; i < music.Length; i += 2)
            Whole.Add(Whole.Length, music[i], music[i + 1]);
    }
}
