using System.Numerics;
using Engine.Core;
using Engine.Graphics;

namespace Engine.Audio;

/// <summary>What can be heard in a world, and what is.</summary>
sealed class SoundService : WorldService
{
    const int MostVoices = 48, MostAlike = 4;

    /// <summary>Seconds within which two equal sounds are one, as when a blow hits ten at once.</summary>
    const float Together = 0.03f;

    // Seconds. With as many equal sounds as there may be, a newcomer ends the oldest, but only one that has been heard.
    const float Young = 0.5f, MakingWay = 0.08f;

    /// <summary>By how much a take is faster or slower than it was made.</summary>
    const float Variety = 0.05f;

    /// <summary>Seconds in which the old music goes when new music comes.</summary>
    const float MusicChange = 0.4f;

    /// <summary>Seconds in which music rings out that is stopped at once, as in a hall.</summary>
    const float LastEcho = 1.2f;

    // How far away a sound begins to fade, and where little is left of it. A battle is seen from 30 above the hero.
    const float Near = 30, Far = 90, Least = 0.05f;

    /// <summary>What one ear loses of that which is seen at the other edge of the picture.</summary>
    const float Shade = 0.7f;

    readonly List<Voice> voices = new(MostVoices);
    readonly Stack<Voice> spare = new(Enumerable.Range(0, MostVoices).Select(_ => new Voice()));
    readonly Dictionary<string, SoundCategory> categories = [];
    readonly Random chance = new(1);
    Voice? music;
    (SoundItem Item, float Volume, float Delay, float Start)? nextMusic;
    Camera? ears;

    public IReadOnlyList<Voice> Voices => voices;

    public readonly List<AudioController> Controllers = [];
    public readonly Mixer Mixer = new();

    /// <summary>
    /// Hears the names of what was asked for and stayed silent: nobody brought it, or too much sounds already.
    /// </summary>
    public Action<string>? Missed;

    /// <summary>
    /// A sound device plays what the mixer makes, and so takes it onwards; otherwise each frame does.
    /// </summary>
    public bool IsHeard;

    public override Phase Phase => Phase.Animate;

    /// <summary>Sound comes after all that may move a source.</summary>
    public override int Order => 100;

    public SoundCategory Category(string name)
    {
        if (!categories.TryGetValue(name, out var found))
            categories[name] = found = new(name);
        return found;
    }

    public SoundItem? Find(string id)
    {
        foreach (var controller in Controllers)
            if (controller.Items.TryGetValue(id, out var item))
                return item;
        return null;
    }

    /// <summary>Finds what has to be heard now, and tells <see cref="Missed"/> if nobody brought it.</summary>
    public SoundItem? Ask(string id)
    {
        var item = Find(id);
        if (item == null)
            Missed?.Invoke(id);
        return item;
    }

    public Voice? Play(SoundItem item, Transform? source, float volume, float delay)
    {
        var alike = 0;
        Voice? oldest = null;
        foreach (var voice in voices)
        {
            if (voice.Id != item.Id || voice.IsDone || voice.IsEnding)
                continue;
            if (voice.Time < Together && Math.Abs(voice.Delay - delay * Mixer.Rate) < Together * Mixer.Rate)
                return voice;
            alike++;
            oldest ??= voice;
        }
        if (alike >= MostAlike)
        {
            if (oldest!.Time < Young)
                return null;
            oldest.Stop(MakingWay);
        }
        if (voices.Count >= MostVoices || item.Next(chance) is not { } sound)
        {
            Missed?.Invoke(item.Id);
            return null;
        }
        var next = (spare.TryPop(out var ended) ? ended : new()).Renew(sound, item.Category, item.Id);
        next.Volume = volume;
        next.Source = source;
        next.Delay = (long)(delay * Mixer.Rate);
        next.IsHeld = false;
        if (item.HasTakes)
            next.Pace = 1 + (chance.NextSingle() * 2 - 1) * Variety;
        return Start(next);
    }

    public void PlayMusic(SoundItem item, float volume, float delay, float start)
    {
        nextMusic = (item, volume, delay, start);
        ChangeMusic();
    }

    void ChangeMusic()
    {
        if (nextMusic is not var (item, volume, delay, start) || !item.Read())
            return;
        nextMusic = null;
        music?.Stop(MusicChange);
        music = null;
        if (item.Next(chance) is { } sound)
            music = Start(new(sound, item.Category, item.Id)
            {
                Volume = volume,
                Loops = true,
                Delay = (long)(delay * Mixer.Rate),
                Position = start * sound.Rate,
            });
    }

    public void StopMusic(float fade)
    {
        music?.Stop(fade > 0 ? fade : LastEcho);
        music = null;
        nextMusic = null;
    }

    public Voice Start(Voice voice)
    {
        Settle(voice);
        voices.Add(voice);
        Mixer.Add(voice);
        return voice;
    }

    public void Stop(string id)
    {
        foreach (var voice in voices)
            if (voice.Id == id)
                voice.Stop();
    }

    protected override void Step()
    {
        ChangeMusic();
        if (!IsHeard)
            Mixer.Skip(Time.UnscaledDelta);
        Mixer.List(voices, spare);
        ears = Camera.Main;
        foreach (var voice in voices)
            Settle(voice);
    }

    /// <summary>
    /// Works out how loud each ear hears a voice. One hears from where one sees, and on the side where one sees it.
    /// </summary>
    void Settle(Voice voice)
    {
        if (!voice.Source || !ears)
            return;
        var way = Vector3.Transform(voice.Source.Position, ears.View);
        var distance = way.Length();
        var volume = Math.Clamp(1 - (distance - Near) / (Far - Near), Least, 1);
        var side = distance > 1 ? Math.Clamp(way.X / Math.Max(Math.Abs(way.Z) * ears.Slope.X, 0.1f), -1, 1) : 0;
        // Most happens near the middle, so that is drawn apart.
        side = Math.Sign(side) * MathF.Sqrt(Math.Abs(side)) * Shade;
        voice.Place = new Vector2(Math.Min(1 - side, 1), Math.Min(1 + side, 1)) * (volume * volume);
    }
}
