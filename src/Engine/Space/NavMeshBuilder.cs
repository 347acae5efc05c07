using System.Numerics;

namespace Engine.Space;

/// <summary>
/// Turns pieces of ground into a mesh: cuts the later ones out of the earlier ones, and finds who lies beside whom.
/// </summary>
static class NavMeshBuilder
{
    /// <summary>
    /// How far apart the sides of neighbours may lie: figures that were cut several times are no longer exact.
    /// </summary>
    public const float Gap = 0.01f;

    const float HighestStep = 0.6f;
    const float NarrowestWay = 0.05f;

    public static NavMesh Build(List<Ground> grounds)
    {
        var layers = new List<(Ground Ground, List<List<Vector2>> Pieces)>();
        foreach (var ground in grounds)
        {
            var own = Polygons.ToConvex(ground.Footprint());
            for (var i = 0; i < layers.Count; i++)
                foreach (var piece in own)
                    layers[i] = layers[i] with { Pieces = Cut(layers[i].Pieces, piece) };
            if (!ground.IsHole)
                layers.Add((ground, own));
        }

        var polygons = new List<NavMesh.Polygon>();
        var corners = new List<Vector2>();
        foreach (var (ground, pieces) in layers)
        {
            Polygons.Merge(pieces);
            foreach (var piece in pieces)
            {
                polygons.Add(new()
                {
                    FirstCorner = corners.Count,
                    CornerCount = piece.Count,
                    Area = ground.Area,
                    Slope = ground.Slope(),
                    Min = piece.Aggregate(Vector2.Min),
                    Max = piece.Aggregate(Vector2.Max),
                });
                corners.AddRange(piece);
            }
        }

        var links = new List<NavMesh.Link>();
        var ready = polygons.ToArray();
        for (var i = 0; i < ready.Length; i++)
        {
            ready[i].FirstLink = links.Count;
            for (var j = 0; j < ready.Length; j++)
                if (i != j)
                    Connect(ready, corners, i, j, links);
            ready[i].LinkCount = links.Count - ready[i].FirstLink;
        }

        var turns = new List<Vector2>();
        for (var i = 0; i < ready.Length; i++)
            for (var j = ready[i].FirstLink; j < ready[i].FirstLink + ready[i].LinkCount; j++)
                links[j] = links[j] with { LeftTurn = TurnAt(links[j].Left, i), RightTurn = TurnAt(links[j].Right, i) };
        return new(ready, [.. corners], [.. links], turns.Count);

        // The number of a point at which a path may have to turn; -1 where nothing stands in its way.
        int TurnAt(Vector2 point, int polygon)
        {
            if (IsOpenAllRound(ready, corners, point, ready[polygon].Area))
                return -1;
            var known = turns.FindIndex(t => Vector2.DistanceSquared(t, point) < Gap * Gap);
            if (known >= 0)
                return known;
            turns.Add(point);
            return turns.Count - 1;
        }
    }

    /// <summary>
    /// Whether a point is surrounded by ground of one area, so that nothing there can stand in a path's way.
    /// </summary>
    static bool IsOpenAllRound(NavMesh.Polygon[] polygons, List<Vector2> corners, Vector2 point, int area)
    {
        var sum = 0f;
        foreach (ref var polygon in polygons.AsSpan())
        {
            if (polygon.Area != area
                || Vector2.DistanceSquared(Vector2.Clamp(point, polygon.Min, polygon.Max), point) > Gap * Gap)
                continue;
            for (var i = 0; i < polygon.CornerCount; i++)
            {
                var a = corners[polygon.FirstCorner + i];
                var b = corners[polygon.FirstCorner + (i + 1) % polygon.CornerCount];
                if (Vector2.Distance(b, point) < Gap)
                {
                    var c = corners[polygon.FirstCorner + (i + 2) % polygon.CornerCount];
                    var cosine = Vector2.Dot(Vector2.Normalize(a - b), Vector2.Normalize(c - b));
                    sum += MathF.Acos(Math.Clamp(cosine, -1, 1));
                }
                else if (Vector2.Distance(a, point) >= Gap
                    && Vector2.Distance(Polygons.NearestOnLine(a, b, point), point) < Gap)
                {
                    sum += MathF.PI;
                }
            }
        }
        return sum > 2 * MathF.PI - 0.05f;
    }

    static List<List<Vector2>> Cut(List<List<Vector2>> pieces, List<Vector2> hole)
    {
        var min = hole.Aggregate(Vector2.Min);
        var max = hole.Aggregate(Vector2.Max);
        var rest = new List<List<Vector2>>();
        foreach (var piece in pieces)
            if (piece.TrueForAll(c => c.X <= min.X)
                || piece.TrueForAll(c => c.X >= max.X)
                || piece.TrueForAll(c => c.Y <= min.Y)
                || piece.TrueForAll(c => c.Y >= max.Y))
                rest.Add(piece);
            else
                Polygons.Subtract(piece, hole, rest);
        return rest;
    }

    /// <summary>Adds the ways that lead from one polygon into another: where their sides lie on each other.</summary>
    static void Connect(NavMesh.Polygon[] polygons, List<Vector2> corners, int from, int to, List<NavMesh.Link> into)
    {
        ref var one = ref polygons[from];
        ref var other = ref polygons[to];
        if (one.Min.X > other.Max.X + Gap
            || one.Max.X < other.Min.X - Gap
            || one.Min.Y > other.Max.Y + Gap
            || one.Max.Y < other.Min.Y - Gap)
            return;
        for (var i = 0; i < one.CornerCount; i++)
        {
            var a = corners[one.FirstCorner + i];
            var b = corners[one.FirstCorner + (i + 1) % one.CornerCount];
            var way = Vector2.Normalize(b - a);
            for (var j = 0; j < other.CornerCount; j++)
            {
                var c = corners[other.FirstCorner + j];
                var d = corners[other.FirstCorner + (j + 1) % other.CornerCount];
                if (Vector2.Dot(way, d - c) >= 0
                    || Math.Abs(Polygons.Cross(way, c - a)) > Gap
                    || Math.Abs(Polygons.Cross(way, d - a)) > Gap)
                    continue;
                var begin = Math.Max(0, Vector2.Dot(way, d - a));
                var end = Math.Min(Vector2.Distance(a, b), Vector2.Dot(way, c - a));
                if (end - begin < NarrowestWay)
                    continue;
                var middle = a + way * ((begin + end) / 2);
                if (Math.Abs(Height(one, middle) - Height(other, middle)) <= HighestStep)
                    into.Add(new(to, Left: a + way * end, Right: a + way * begin, LeftTurn: -1, RightTurn: -1));
            }
        }
    }

    static float Height(in NavMesh.Polygon polygon, Vector2 place) =>
        polygon.Slope.X * place.X + polygon.Slope.Y * place.Y + polygon.Slope.Z;
}
