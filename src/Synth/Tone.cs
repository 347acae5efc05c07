namespace Synth;

/// <summary>How one note sounds. Times are in seconds, pitches in Hertz, loudness in decibels.</summary>
public class Tone
{
    public Waveform Wave;

    /// <summary>The pitch of a sound without notes: from where to where it goes while it fades.</summary>
    public Sweep Pitch = new(440, 440);

    /// <summary>Halftones by which a note begins too low or too high.</summary>
    public float Bend;

    /// <summary>The time until a note that is bent is right.</summary>
    public float BendTime = 0.08f;

    /// <summary>How strongly a second, silent wave shakes the first one, as in bells and metal.</summary>
    public Sweep Shake;

    /// <summary>The pitch of that second wave, as a multiple of the first one's.</summary>
    public float Ratio = 1;

    /// <summary>The time until it is loudest.</summary>
    public float Rise = 0.002f;

    /// <summary>The time until nothing is left of it.</summary>
    public float Fade = 0.3f;

    /// <summary>How loud it stays, from 0 to 1, as long as the note is held.</summary>
    public float Hold;

    /// <summary>The time in which it dies away once the note is let go.</summary>
    public float Release = 0.15f;

    /// <summary>Low pitches pass: nothing is heard above this one.</summary>
    public Sweep Low = new(18000, 18000);

    /// <summary>High pitches pass: nothing is heard below this one.</summary>
    public Sweep High = new(20, 20);

    /// <summary>How clearly the pitch of <see cref="Low"/> itself is heard, from 0 to 1.</summary>
    public float Ring;

    /// <summary>How many play it together. They are never quite in tune.</summary>
    public int Players = 1;

    /// <summary>By how many hundredths of a halftone the players are out of tune.</summary>
    public float Detune = 12;

    /// <summary>How far apart the players sit, from 0 to 1.</summary>
    public float Width = 0.6f;

    /// <summary>By how many halftones the pitch wavers.</summary>
    public float Vibrato;

    /// <summary>How often the pitch wavers in a second.</summary>
    public float VibratoRate = 5.2f;

    /// <summary>Air in the tone, from 0 to 1.</summary>
    public float Breath;

    /// <summary>How rough and thick it is, from 0 to 1.</summary>
    public float Drive;

    public float Gain;

    /// <summary>Where it is heard, from -1 on the left to 1 on the right.</summary>
    public float Pan;

    public Tone Copy() => (Tone)MemberwiseClone();
}
