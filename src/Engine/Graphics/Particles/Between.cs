using System.Globalization;
using Engine.Assets.Templates;

namespace Engine.Graphics.Particles;

/// <summary>A number that is thrown anew each time: "0.5 1.5" is any from 0.5 to 1.5, "2" is always 2.</summary>
public readonly record struct Between(float Lowest, float Highest)
{
    public static implicit operator Between(float always) => new(always, always);

    public static Between operator *(Between range, float factor) => new(range.Lowest * factor, range.Highest * factor);

    /// <param name="chance">From 0 to 1.</param>
    public float At(float chance) => Lowest + (Highest - Lowest) * chance;

    internal static Between Parse(string text) =>
        Values.Numbers(text, 1, 2) is [var lowest, .. var rest]
            ? new(lowest, rest is [var highest] ? highest : lowest)
            : default;

    public override string ToString() => string.Create(CultureInfo.InvariantCulture, $"{Lowest} {Highest}");
}
