/*
 * Reads marks from text and turns a row of them into a table of evenly spaced values. NaN stands
 * for a moment that was not written, until Draw fills it in. Draw expects the moments in rising
 * order, as it only ever walks forwards through them.
 */
using System.Globalization;
using Engine.Assets.Templates;

namespace Engine.Graphics.Particles;

/// <summary>
/// A value at a moment: "1.2@0.1" is 1.2 after a tenth. Values without a moment stand evenly between their neighbours,
/// so "0, 1, 0" swells and shrinks.
/// </summary>
public readonly record struct Mark(float Value, float At)
{
    internal static Mark Parse(string text)
    {
        var parts = text.Split('@');
        return new(Values.Numbers(parts[0], 1)[0], parts.Length == 1 ? float.NaN : Values.Numbers(parts[1], 1)[0]);
    }

    /// <summary>Works out the way from mark to mark, in even steps.</summary>
    internal static void Draw(ReadOnlySpan<Mark> marks, Span<float> into, float otherwise = 1)
    {
        if (marks.IsEmpty)
        {
            into.Fill(otherwise);
            return;
        }
        Span<float> moments = stackalloc float[marks.Length];
        for (var i = 0; i < marks.Length; i++)
            moments[i] = marks[i].At;
        if (float.IsNaN(moments[0]))
            moments[0] = 0;
        if (float.IsNaN(moments[^1]))
            moments[^1] = 1;
        for (var i = 1; i < marks.Length; i++)
            if (float.IsNaN(moments[i]))
            {
                var next = i;
                while (float.IsNaN(moments[next]))
                    next++;
                // For four marks without moments, the second gets 0 + (1 - 0) / 3 = 1/3, and the
                // third 1/3 + (2/3) / 2 = 2/3.
                moments[i] = moments[i - 1] + (moments[next] - moments[i - 1]) / (next - i + 1);
            }
        var at = 0;
        for (var i = 0; i < into.Length; i++)
        {
            // Five steps stand at 0, 0.25, 0.5, 0.75 and 1, so both ends are included.
            var moment = i / (float)(into.Length - 1);
            while (at + 1 < marks.Length && moments[at + 1] <= moment)
                at++;
            // Behind the last mark its value stays; before the first, the clamp holds the first
            // value.
            var part = at + 1 == marks.Length
                ? 0
                : Math.Clamp((moment - moments[at]) / (moments[at + 1] - moments[at]), 0, 1);
            into[i] = float.Lerp(marks[at].Value, marks[Math.Min(at + 1, marks.Length - 1)].Value, part);
        }
    }

    public override string ToString() => string.Create(CultureInfo.InvariantCulture, $"{Value}@{At}");
}
