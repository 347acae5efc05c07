namespace Synth;

public enum Waveform
{
    Sine,
    Triangle,
    Saw,
    Square,

    /// <summary>Air, sand, breath.</summary>
    Noise,

    /// <summary>A string that is plucked and left alone.</summary>
    Pluck,
}
