using System.Numerics;

namespace Engine.Space;

partial class NavMesh
{
    /// <summary>The corners of all ground seen from above, along x and z.</summary>
    public (Vector2 Lowest, Vector2 Highest) Reach
    {
        get
        {
            var lowest = new Vector2(float.MaxValue);
            var highest = new Vector2(float.MinValue);
            foreach (ref readonly var polygon in Polygons.AsSpan())
            {
                lowest = Vector2.Min(lowest, polygon.Min);
                highest = Vector2.Max(highest, polygon.Max);
            }
            return IsEmpty ? default : (lowest, highest);
        }
    }

    /// <summary>
    /// A map of the ground with a byte for each square: 255 where there is some, 0 where there is none.
    /// </summary>
    /// <param name="from">The corner at which it begins, along x and z; a row goes along x.</param>
    /// <param name="spot">How wide a square is.</param>
    /// <param name="beyond">So far from its edge it still counts as ground.</param>
    public byte[] Survey(Vector2 from, float spot, int width, int height, float beyond)
    {
        var map = new byte[width * height];
        for (var i = 0; i < Polygons.Length; i++)
        {
            ref readonly var polygon = ref Polygons[i];
            var ring = CornersOf(i);
            var first = (polygon.Min - from - new Vector2(beyond)) / spot - Vector2.One;
            var last = (polygon.Max - from + new Vector2(beyond)) / spot;
            for (var y = Math.Max((int)first.Y, 0); y <= last.Y && y < height; y++)
                for (var x = Math.Max((int)first.X, 0); x <= last.X && x < width; x++)
                {
                    ref var square = ref map[y * width + x];
                    if (square == 255)
                        continue;
                    var off = Outside(ring, from + new Vector2(x + 0.5f, y + 0.5f) * spot);
                    var share = Math.Clamp((beyond - off) / spot + 0.5f, 0, 1);
                    square = Math.Max(square, (byte)(share * 255));
                }
        }
        return map;
    }

    /// <summary>How far a place lies outside of a polygon; 0 within.</summary>
    static float Outside(ReadOnlySpan<Vector2> ring, Vector2 place)
    {
        var least = float.MaxValue;
        var sides = 0;
        for (var i = 0; i < ring.Length; i++)
        {
            var a = ring[i];
            var b = ring[(i + 1) % ring.Length];
            least = Math.Min(least, Vector2.DistanceSquared(Space.Polygons.NearestOnLine(a, b, place), place));
            sides += Math.Sign((b.X - a.X) * (place.Y - a.Y) - (b.Y - a.Y) * (place.X - a.X));
        }
        return Math.Abs(sides) == ring.Length ? 0 : MathF.Sqrt(least);
    }
}
