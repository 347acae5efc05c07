using System.Globalization;
using System.Numerics;

namespace Engine.Graphics;

/// <summary>A colour with parts from 0 to 1, more for what glows; not multiplied by its alpha.</summary>
public readonly record struct Color(float R, float G, float B, float A = 1)
{
    public static readonly Color White = new(1, 1, 1);
    public static readonly Color Black = new(0, 0, 0);
    public static readonly Color Clear = new(0, 0, 0, 0);

    public static Color Lerp(Color a, Color b, float t) => new(Vector4.Lerp(a.AsVector, b.AsVector, t));

    /// <summary>
    /// The colour at a share of the way through some that stand at equal distances; white if there are none.
    /// </summary>
    public static Color Along(ReadOnlySpan<Color> colors, float share)
    {
        if (colors.IsEmpty)
            return White;
        var at = share * (colors.Length - 1);
        var before = (int)at;
        return Lerp(colors[before], colors[Math.Min(before + 1, colors.Length - 1)], at - before);
    }

    public Color(Vector4 v) : this(v.X, v.Y, v.Z, v.W) { }

    public Vector4 AsVector => new(R, G, B, A);

    /// <summary>Reads #rrggbb or #rrggbbaa.</summary>
    public static bool TryParse(ReadOnlySpan<char> text, out Color color)
    {
        color = default;
        if (text.Length is not (7 or 9)
            || text[0] != '#'
            || !uint.TryParse(text[1..], NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out var bits))
            return false;
        if (text.Length == 7)
            bits = bits << 8 | 0xff;
        color = new((bits >> 24) / 255f, (bits >> 16 & 255) / 255f, (bits >> 8 & 255) / 255f, (bits & 255) / 255f);
        return true;
    }

    public override string ToString() => $"#{Byte(R):x2}{Byte(G):x2}{Byte(B):x2}{Byte(A):x2}";

    static int Byte(float part) => (int)MathF.Round(Math.Clamp(part, 0, 1) * 255);
}
