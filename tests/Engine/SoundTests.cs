using Engine.Audio;
using Engine.Core;
using Engine.Graphics;

namespace Engine.Tests;

public sealed class SoundTests : IDisposable
{
    readonly ContentFolder content = new(
        ("Main.xml", """<AudioController Folders="Main"/>"""),
        ("Stage.xml", """<AudioController Folders="Stage" IsAdditional="true"/>"""));

    readonly World world = new();
    readonly Mixer mixer;

    public SoundTests()
    {
        mixer = world.Service<SoundService>().Mixer;
        Record("Main/UI/click", 0.1f);
        Record("Main/BGM/song", 1);
        Record("Stage/FX/hit~1", 0.2f);
        Record("Stage/FX/hit~2", 0.2f);
        EngineObject.Instantiate(Content.Load<GameObject>("Main")!);
    }

    public void Dispose() => content.Dispose();

    /// <summary>A file with an even tone, half as loud as can be.</summary>
    void Record(string path, float seconds)
    {
        var frames = (int)(seconds * Mixer.Rate);
        var file = new MemoryStream();
        var writer = new BinaryWriter(file);
        writer.Write("RIFF"u8);
        writer.Write(36 + frames * 2);
        writer.Write("WAVEfmt "u8);
        writer.Write([16, 0, 0, 0, 1, 0, 1, 0]);
        writer.Write(Mixer.Rate);
        writer.Write(Mixer.Rate * 2);
        writer.Write([2, 0, 16, 0]);
        writer.Write("data"u8);
        writer.Write(frames * 2);
        for (var i = 0; i < frames; i++)
            writer.Write((short)(short.MaxValue / 2));
        content.Write(path + ".wav", ""); // makes the folder
        File.WriteAllBytes(Path.Combine(content.Root, path + ".wav"), file.ToArray());
    }

    /// <summary>What is heard in the next piece on the left, from 0 to 1.</summary>
    float Hear(float seconds)
    {
        var piece = new float[(int)(seconds * Mixer.Rate) * 2];
        mixer.Mix(piece);
        world.Service<SoundService>().IsHeard = true;
        world.Step(seconds);
        return piece[^2];
    }

    [Fact]
    public void Controllers_bring_their_sounds_and_take_them_along()
    {
        Assert.Null(Sounds.Play("hit"));
        var stage = EngineObject.Instantiate(Content.Load<GameObject>("Stage")!);
        Assert.Equal(0.2f, Sounds.Find("hit")!.Length, 0.001f);
        EngineObject.DestroyNow(stage);
        Assert.True(Sounds.Find("hit") == null && Sounds.Find("click") != null && Sounds.Find("Hit~1") == null);
    }

    [Fact]
    public void Delay_volumes_and_pauses_are_heard()
    {
        Sounds.SetVolume("UI", 0.5f);
        var click = Sounds.Play("click", volume: 0.5f, delay: 0.05f)!;
        Assert.Equal(0, Hear(0.04f));
        Assert.Equal(0.125f, Hear(0.04f), 0.001f);
        Sounds.Pause("UI", true);
        Assert.Equal(0, Hear(0.5f));
        Sounds.Pause("UI", false);
        Assert.Equal(0.125f, Hear(0.04f), 0.001f);
        Assert.False(click.IsDone);
        Assert.Equal(0, Hear(0.04f));
        Assert.True(click.IsDone);
    }

    [Fact]
    public void Music_goes_round_and_makes_way_softly()
    {
        world.Step(0);
        // The click; no music that nobody plays.
        Assert.Equal(0.1f, Assert.Single(Content.Loaded<Sound>()).Length, 0.001f);
        Sounds.PlayMusic("song", start: 0.5f);
        world.Step(0);
        var song = Assert.Single(world.Service<SoundService>().Voices);
        Assert.Equal(0.5f, Hear(2.2f), 0.001f);
        Sounds.StopMusic(1);
        Assert.Equal(0.25f, Hear(0.5f), 0.001f);
        Assert.Equal(0, Hear(0.6f));
        Assert.True(song.IsDone);
        Sounds.PlayMusic("song");
        Sounds.PlayMusic("song"); // the second in the same moment is another one
        Assert.Contains(world.Service<SoundService>().Voices, voice => !voice.IsDone && !voice.IsEnding);
    }

    [Fact]
    public void Many_at_once_neither_pile_up_nor_distort()
    {
        Assert.Same(Sounds.Play("click"), Sounds.Play("click"));
        for (var i = 0; i < 5; i++)
            Sounds.PlayMusic("song");
        EngineObject.Instantiate(Content.Load<GameObject>("Stage")!);
        Sounds.Play("hit");
        Assert.InRange(Hear(0.05f), 0.5f, 1);
    }

    [Fact]
    public void What_is_far_is_quieter_and_heard_from_its_side()
    {
        new GameObject("Eyes and ears").Add<Camera>();
        Hear(0.01f);
        var source = new GameObject("Bell").Transform;
        source.Position = new(70, 0, 0);
        Sounds.Play("song", source);
        var far = Hear(0.1f);
        source.Position = new(-5, 0, 0);
        Hear(0.01f);
        var near = Hear(0.1f);
        EngineObject.DestroyNow(source.GameObject);
        Assert.InRange(far, 0.01f, near / 3);
        Assert.Equal(near, Hear(0.1f), 0.001f); // it ends where it was
    }

    [Fact]
    public void A_crowd_neither_cuts_itself_off_nor_keeps_later_ones_silent()
    {
        Record("Main/FX/rise", 2);
        EngineObject.Instantiate(Content.Load<GameObject>("Main")!);
        Voice? Rise()
        {
            Hear(0.05f);
            return Sounds.Play("rise");
        }
        var first = Enumerable.Range(0, 4).Select(_ => Rise()!).ToList();
        Assert.Null(Rise());
        Assert.DoesNotContain(first, voice => voice.IsDone);
        Hear(0.5f);
        Assert.NotNull(Rise());
        Hear(0.2f);
        Assert.Equal([true, false, false, false], first.Select(voice => voice.IsDone));
    }

    [Fact]
    public void Without_a_device_time_passes_all_the_same()
    {
        var click = Sounds.Play("click")!;
        world.Play(0.08f);
        Assert.False(click.IsDone);
        world.Play(0.1f);
        Sounds.PlayAndForget("click");
        Assert.True(click.IsDone); // whoever keeps one never finds another sound in it
    }
}
