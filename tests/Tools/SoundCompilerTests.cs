/*
 * Compiles sound descriptions and measures the recordings: length, loudness, pitch, and how softly
 * they begin, end and loop. It also checks how many pieces are compiled again after a change, and
 * the wording of mistakes. The recordings are loaded through Content, so a test has to compile
 * first. Samples hold two channels in turn, so frame i has its first channel at 2 * i.
 */
using Engine.Audio;

namespace Tools.Tests;

public class SoundCompilerTests
{
    const string Sheet = """
        <Sounds>
          <Use tones="Tones"/>
          <Sound name="bell" room="0.2"><Play tone="Bell" notes="A4 E5" every="0.1"/></Sound>
          <Sound name="step" takes="2"><Play wave="noise" fade="0.05"/></Sound>
          <Music name="song" tempo="240">
            <Section name="A" chords="Am F">
              <Part tone="Bell" notes="1 2 3 -"/>
              <Part wave="saw" hold="1" release="0.5" from="A2" notes="R - - -"/>
            </Section>
          </Music>
        </Sounds>
        """;

    const string Tones = """<Sounds><Tone name="Bell" ratio="3" shake="2" fade="0.4"/></Sounds>""";

    [Fact]
    public void Descriptions_become_recordings_that_begin_end_and_join_softly()
    {
        using var project = new ProjectFolder(("UI.sound", Sheet), ("Tones.sound", Tones));
        Assert.Equal((2, ""), project.Compile());
        // Nothing has changed since the first run, so nothing may be compiled again.
        Assert.Equal((0, ""), project.Compile());

        var bell = Content.Load<Sound>("UI/bell")!;
        var song = Content.Load<Sound>("UI/song")!;
        Assert.InRange(bell.Length, 0.4f, 1.2f);
        Assert.InRange(bell.Samples.Max(s => Math.Abs((int)s)), 6000, 31000);
        // The first and last samples must be close to silence, or the sound would click as it
        // starts or stops.
        Assert.InRange(Math.Abs((int)bell.Samples[0]) + Math.Abs((int)bell.Samples[^1]), 0, 200);
        // The stretch measured from 0.03 s has to lie before the second note, E5, joins in at 0.1
        // s.
        Assert.Equal(440, PitchOf(bell, at: 0.03f), 12f);
        // With takes="2" one description gives two recordings, numbered ~1 and ~2, and their noise
        // must differ.
        Assert.NotEqual(Content.Load<Sound>("UI/step~1")!.Samples, Content.Load<Sound>("UI/step~2")!.Samples);

        // Two bars at 240 beats a minute; the saw still sounds at the end, so the beginning has to go on with it.
        Assert.Equal(2, song.Length, 0.001f);
        // The largest step between neighbouring frames inside the song is the measure for the
        // join: going from the last frame, at ^2, back to the first may not jump further than
        // that, or the loop would be heard.
        var largest = Enumerable.Range(1, song.Frames - 1)
            .Max(i => Math.Abs(song.Samples[2 * i] - song.Samples[2 * i - 2]));
        Assert.InRange(Math.Abs(song.Samples[0] - song.Samples[^2]), 0, largest);

        // The only 3 in the text is the ratio. UI.sound itself is untouched but uses the tone, so
        // both files must be compiled again.
        project.Write("Tones.sound", Tones.Replace("3", "2"));
        Assert.Equal((2, ""), project.Compile());
    }

    /// <summary>From how often the wave begins anew.</summary>
    static float PitchOf(Sound sound, float at)
    {
        var start = (int)(at * sound.Rate);
        // Multiplies the wave with itself moved by shift frames; the sum is largest when the shift
        // is one whole period.
        double Likeness(int shift) =>
            Enumerable.Range(start, 1500).Sum(i => (double)sound.Samples[2 * i] * sound.Samples[2 * (i + shift)]);
        // Tries shifts of 60 to 139 frames. At 44100 frames a second, say, 100 frames give 441 Hz
        // and 99 give 445, so whole shifts can't hit 440 exactly and the caller allows 12 either
        // way.
        return (float)sound.Rate / Enumerable.Range(60, 80).MaxBy(Likeness);
    }

    [Theory]
    [InlineData("""<Tone name="Bell" rise="soon"/>""", "UI.sound:1: rise: \"soon\" is not a number")]
    [InlineData("""<Tone name="Bell" raise="1"/>""", "UI.sound:1: Tone has no raise (did you mean rise?)")]
    [InlineData("""<Sound name="x"><Play tone="Bel"/></Sound>""", "UI.sound:1: there is no tone Bel")]
    [InlineData("""<Sound name="x"><Play notes="A4 H4"/></Sound>""", "UI.sound:1: \"H4\" is no note; write C4, F#3 or Bb5")]
    [InlineData("""<Music name="x"><Section name="A" chords="Am Fx"><Part notes="1"/></Section></Music>""",
        "UI.sound:1: \"Fx\" is no chord; write one like Am, F#m7, Gsus4 or C/E")]
    [InlineData("<Sound name='x'><Play/></Sound><Sound name='x'><Play/></Sound>", "UI.sound:1: there is a x already")]
    public void Mistakes_are_named_with_their_place(string line, string mistake)
    {
        using var project = new ProjectFolder(("UI.sound", $"<Sounds>{line}</Sounds>"));
        Assert.StartsWith(mistake, project.Compile().Mistakes);
    }
}
