using Engine.Core;

namespace Engine.Audio;

/// <summary>
/// Plays sounds by their names. What there is to play, active <see cref="AudioController"/>s bring. An unknown name
/// plays nothing, and so does a machine without a sound device, where everything else goes on as usual.
/// </summary>
public static class Sounds
{
    static SoundService Service => World.Current.Service<SoundService>();

    /// <summary>How loud all is together, from 0 to 1.</summary>
    public static float Volume
    {
        get => Service.Mixer.Volume;
        set => Service.Mixer.Volume = Math.Clamp(value, 0, 1);
    }

    /// <summary>The item of that name; null if nobody brought it.</summary>
    public static SoundItem? Find(string id) => Service.Find(id);

    /// <summary>Plays a sound; null if it can't be heard just now.</summary>
    /// <param name="source">What it sounds from, wherever that goes; null for a sound without a place.</param>
    /// <param name="delay">Seconds of real time.</param>
    public static Voice? Play(string id, Transform? source = null, float volume = 1, float delay = 0)
    {
        var voice = Service.Ask(id) is { } item ? Service.Play(item, source, volume, delay) : null;
        voice?.IsHeld = true;
        return voice;
    }

    /// <summary>Plays a sound with which the caller has no more to do. Allocates nothing.</summary>
    public static void PlayAndForget(string id, Transform? source = null, float volume = 1, float delay = 0)
    {
        if (Service.Ask(id) is { } item)
            Service.Play(item, source, volume, delay);
    }

    /// <summary>Ends everything that sounds by that name.</summary>
    public static void Stop(string id) => Service.Stop(id);

    /// <summary>
    /// Plays a piece over and over, in place of the music before. That goes on until the new piece has been read.
    /// </summary>
    /// <param name="start">Seconds of the piece to leave out the first time.</param>
    public static void PlayMusic(string id, float volume = 1, float delay = 0, float start = 0)
    {
        if (Service.Ask(id) is { } item)
            Service.PlayMusic(item, volume, delay, start);
    }

    public static void StopMusic(float fade = 0) => Service.StopMusic(fade);

    /// <summary>How loud a category is. That is a folder of sounds, such as "BGM" or "UI".</summary>
    public static float GetVolume(string category) => Service.Category(category).Volume;

    public static void SetVolume(string category, float volume) =>
        Service.Category(category).Volume = Math.Clamp(volume, 0, 1);

    /// <summary>Holds everything in a category, or lets it go on.</summary>
    public static void Pause(string category, bool paused) => Service.Category(category).IsPaused = paused;
}
