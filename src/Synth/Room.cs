using System.Runtime.CompilerServices;

namespace Synth;

/// <summary>
/// The echoes of a room: eight ways of different length that lead into each other, each a little duller than the last.
/// </summary>
static class Room
{
    const float Dullness = 0.55f;

    static readonly int[] ways = [1433, 1601, 1867, 2053, 2251, 2399, 2617, 2797];

    /// <param name="share">How much of the sound comes back from the walls, from 0 to 1.</param>
    /// <param name="seconds">Until the echoes are gone.</param>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public static void Add(Piece piece, float share, float seconds)
    {
        if (share <= 0)
            return;
        var lines = Array.ConvertAll(ways, way => new float[way]);
        var keep = Array.ConvertAll(ways, way => MathF.Pow(10, -3f * way / Piece.Rate / seconds));
        Span<int> at = stackalloc int[8];
        Span<float> back = stackalloc float[8];
        at.Clear();
        back.Clear();
        var dry = piece.Length;
        piece.Reach(dry + (int)(seconds * Piece.Rate));
        var left = piece.Left;
        var right = piece.Right;
        for (var i = 0; i < piece.Length; i++)
        {
            var sum = 0f;
            for (var k = 0; k < 8; k++)
            {
                back[k] += (lines[k][at[k]] * keep[k] - back[k]) * Dullness;
                sum += back[k];
            }
            for (var k = 0; k < 8; k++)
            {
                lines[k][at[k]] = back[k] - sum / 4 + (k % 2 == 0 ? left[i] : right[i]) * 0.35f;
                at[k] = at[k] + 1 == ways[k] ? 0 : at[k] + 1;
            }
            left[i] += (back[0] + back[2] + back[4] - back[6]) * share;
            right[i] += (back[1] + back[3] + back[5] - back[7]) * share;
        }
    }
}
