using Engine.Assets.Templates;

namespace Synth;

/// <summary>
/// A value that goes from one number to another while a note sounds; content writes one number for both.
/// </summary>
public readonly record struct Sweep(float From, float To)
{
    public static Sweep Read(string text) =>
        Values.Numbers(text, 1, 2) is [var from, .. var rest] ? new(from, rest is [var to] ? to : from) : default;

    /// <summary>Somewhere on the way, in equal ratios, as the ear counts.</summary>
    public float At(float part) => From == To ? From : From * MathF.Pow(To / From, part);
}
