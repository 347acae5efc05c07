namespace Synth;

/// <summary>Some bars of music.</summary>
public sealed class Section
{
    /// <summary>A chord for each bar: "Am F C/E Gsus4".</summary>
    public string Chords = "";

    /// <summary>An earlier section whose parts play here, too.</summary>
    public string Like = "";

    internal List<Part> Parts { get; } = [];
}
