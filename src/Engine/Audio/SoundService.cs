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

    /// <summary>Seconds in which the old music goes when new music comes.</summary>
    const float MusicChange = 0.4f;

    // How far away a sound begins to fade, and where little is left of it.
    const float Near = 14, Far = 60, Least = 0.05f;

    readonly List<Voice> voices = new(MostVoices);
    readonly Stack<Voice> spare = new(Enumerable.Range(0, MostVoices).Select(_ => new Voice()));
    readonly Dictionary<string, SoundCategory> categories = [];
    readonly Random chance = new(1);
    Voice? music;
    Camera? ears;

    public IReadOnlyList<Voice> Voices => voices;

    public readonly List<AudioController> Controllers = [];
    public readonly Mixer Mixer = new();

    /// <summary>Hears the names of what was asked for and stayed silent: nobody brought it, or too much sounds already.</summary>
    public Action<string>? Missed;

    /// <summary>Somebody listens, so time passes by itself.</summary>
    public bool IsHeard;

    public override Phase Phase => Phase.Animate;

    /// <summary>After all that may move a source.</summary>
    public override int Order => 100;

    public SoundCategory Category(string name) =>
        categories.TryGetValue(name, out var found) ? found : categories[name] = new(name);

    public SoundItem? Find(string id)
    {
        foreach (var controller in Controllers)
            if (controller.Items.TryGetValue(id, out var item))
                return item;
        return null;
    }

    /// <summary>The same for what has to be heard now.</summary>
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
            if (voice.Id != item.Id || voice.IsDone)
                continue;
            if (voice.Time < Together && Math.Abs(voice.Delay - delay * Mixer.Rate) < Together * Mixer.Rate)
                return voice;
            alike++;
            oldest ??= voice;
        }
        if (alike >= MostAlike)
            oldest!.Stop();
        if (voices.Count >= MostVoices || item.Next(chance) is not { } sound)
        {
            Missed?.Invoke(item.Id);
            return null;
        }
        var next = (spare.TryPop(out var ended) ? ended : new()).Renew(sound, item.Category, item.Id);
        (next.Volume, next.Source, next.Delay, next.IsHeld) = (volume, source, (long)(delay * Mixer.Rate), false);
        return Start(next);
    }

    public Voice? PlayMusic(SoundItem item, float volume, float delay, float start)
    {
        StopMusic(MusicChange);
        if (item.Next(chance) is not { } sound)
            return null;
        return music = Start(new(sound, item.Category, item.Id)
        {
            Volume = volume,
            Loops = true,
            Delay = (long)(delay * Mixer.Rate),
            Position = start * sound.Rate,
        });
    }

    public void StopMusic(float fade)
    {
        music?.Stop(fade);
        music = null;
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
        if (!IsHeard)
            Mixer.Skip(Time.UnscaledDelta);
        Mixer.List(voices, spare);
        ears = Camera.Main;
        foreach (var voice in voices)
            Settle(voice);
    }

    /// <summary>Works out how loud each ear hears it. One hears from where one sees.</summary>
    void Settle(Voice voice)
    {
        if (!voice.Source || !ears)
            return;
        var way = Vector3.Transform(voice.Source.Position - ears.Transform.Position, Quaternion.Conjugate(ears.Transform.Rotation));
        var distance = way.Length();
        var volume = Math.Clamp(1 - (distance - Near) / (Far - Near), Least, 1);
        var side = distance > 1 ? way.X / distance * 0.7f : 0;
        voice.Place = new Vector2(Math.Min(1 - side, 1), Math.Min(1 + side, 1)) * (volume * volume);
    }
}
