using Engine.Core;

namespace Engine.Audio;

/// <summary>A sound that belongs to a place of a scene, such as a waterfall or the music of a title.</summary>
public sealed class AudioSource : Component
{
    public Sound? Sound;

    /// <summary>The group that it is made louder with.</summary>
    public string Category = "FX";

    public bool Loops;

    /// <summary>Begins by itself when the object appears.</summary>
    public bool PlaysAtOnce = true;

    /// <summary>Fades with the distance from the listener.</summary>
    public bool HasPlace;

    [Content] float volume = 1;
    Voice? voice;

    public float Volume
    {
        get => volume;
        set
        {
            volume = value;
            if (voice != null)
                voice.Volume = value;
        }
    }

    public bool IsPlaying => voice is { IsDone: false };

    protected override void OnEnable()
    {
        if (PlaysAtOnce)
            Play();
    }

    protected override void OnDisable() => Stop();

    /// <summary>Plays the sound from its beginning.</summary>
    public void Play()
    {
        Stop();
        if (!Sound)
            return;
        var sounds = World.Current.Service<SoundService>();
        voice = sounds.Start(new(Sound, sounds.Category(Category), Name)
        {
            Volume = volume,
            Loops = Loops,
            Source = HasPlace ? Transform : null,
        });
    }

    public void Stop(float fade = 0) => voice?.Stop(fade);
}
