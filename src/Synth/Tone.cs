namespace Synth;

/// <summary>How one note sounds. Times are in seconds, pitches in Hertz, loudness in decibels.</summary>
public class Tone
{
    public Waveform Wave;

    /// <summary>Of a sound without notes: from where to where it goes while it fades.</summary>
    public Sweep Pitch = new(440, 440);

    /// <summary>Halftones by which a note begins too low or too high, and the time until it is right.</summary>
    public float Bend, BendTime = 0.08f;

    /// <summary>
    /// A second, silent wave that shakes the first one: its pitch as a multiple, and how strongly. Bells and metal.
    /// </summary>
    public float Ratio = 1;
    public Sweep Shake;

    /// <summary>Until it is loudest.</summary>
    public float Rise = 0.002f;

    /// <summary>Until nothing is left of it.</summary>
    public float Fade = 0.3f;

    /// <summary>How loud it stays, from 0 to 1, as long as the note is held.</summary>
    public float Hold;

    /// <summary>What is left of the time after the note's end.</summary>
    public float Release = 0.15f;

    /// <summary>Nothing above this pitch, and nothing below that one.</summary>
    public Sweep Low = new(18000, 18000), High = new(20, 20);

    /// <summary>How clearly the filter's own pitch is heard, from 0 to 1.</summary>
    public float Ring;

    /// <summary>Several players who are never quite in tune: how many, and by how many hundredths of a halftone.</summary>
    public int Players = 1;
    public float Detune = 12;

    /// <summary>How far apart the players sit, from 0 to 1.</summary>
    public float Width = 0.6f;

    /// <summary>Wavers of pitch: how many a second, and how many halftones.</summary>
    public float VibratoRate = 5.2f, Vibrato;

    /// <summary>Air in the tone, from 0 to 1.</summary>
    public float Breath;

    /// <summary>Rough and thick, from 0 to 1.</summary>
    public float Drive;

    public float Gain;

    /// <summary>From -1 on the left to 1 on the right.</summary>
    public float Pan;

    public Tone Copy() => (Tone)MemberwiseClone();
}
