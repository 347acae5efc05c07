namespace Tools.Compile.Bodies;

/// <summary>
/// Something that happens at a moment of a clip: a hit, a step, a sound, an effect. Frames count from the clip's start, 30 a
/// second; an end of 0 is none.
/// </summary>
public sealed record MotionRow(string Clip, string What, string First, string Second, float Start, float End)
{
    public const string Sound = "Sound";
    public const string Effect = "Effect";

    /// <summary>One that goes along with the body.</summary>
    public const string EffectAlong = "EffectAlong";
}
