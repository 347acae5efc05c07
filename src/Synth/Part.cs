namespace Synth;

/// <summary>
/// What one instrument plays in a section. A pattern that is shorter than the section begins anew. Each sign takes one
/// step: a note ("C4", "C4+E4"), a tone of the chord that is due ("1" for the lowest from <see cref="From"/> on, "R"
/// for the bass), "-" to hold on, "." for silence. "!" behind a note makes it louder, "?" softer. Bars may be set apart
/// by "|". All parts are equally loud but for their gain: 0 for a melody, -8 for what lies beneath it.
/// </summary>
public sealed class Part : Tone
{
    public string Notes = "";

    /// <summary>Beats for each sign.</summary>
    public float Step = 1;

    /// <summary>Where the tones of the chord begin to count.</summary>
    public string From = "C4";

    /// <summary>Seconds between the tones of a chord, as when a hand goes over strings.</summary>
    public float Strum;
}
