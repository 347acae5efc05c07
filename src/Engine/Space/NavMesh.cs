using System.Numerics;
using Engine.Core;

namespace Engine.Space;

/// <summary>How far a path leads.</summary>
public enum PathState
{
    None,
    Complete,

    /// <summary>To the place that is nearest to the wanted one.</summary>
    Partial,
}

/// <summary>
/// Where agents can stand: the <see cref="Ground"/> of the open scene in convex polygons, each with its area. A mask
/// has a bit for each area that counts for a question.
/// </summary>
public sealed partial class NavMesh
{
    internal struct Polygon
    {
        public int FirstCorner, CornerCount, FirstLink, LinkCount, Area;
        public Vector2 Min, Max;

        /// <inheritdoc cref="Ground.Slope"/>
        public Vector3 Slope;
    }

    /// <summary>
    /// A way from one polygon to its neighbour, between two points as seen by who goes. Where a path can have a reason
    /// to turn at one of them, that corner has a number.
    /// </summary>
    internal readonly record struct Link(int To, Vector2 Left, Vector2 Right, int LeftTurn, int RightTurn);

    internal readonly Polygon[] Polygons;
    internal readonly Link[] Links;
    readonly Vector2[] corners;
    readonly PathFinder paths;

    // Which polygons a search has seen: those that carry its number.
    readonly int[] seen;
    readonly int[] waiting;
    int search;

    internal NavMesh(Polygon[] polygons, Vector2[] corners, Link[] links, int turnCount)
    {
        Polygons = polygons;
        this.corners = corners;
        Links = links;
        TurnCount = turnCount;
        seen = new int[polygons.Length];
        waiting = new int[polygons.Length];
        foreach (var polygon in polygons)
            Areas |= 1 << polygon.Area;
        paths = new(this);
    }

    /// <summary>The mesh of the open scene. Without any ground it is empty.</summary>
    public static NavMesh Current => World.Current.Service<NavService>().Mesh;

    public bool IsEmpty => Polygons.Length == 0;

    public int PolygonCount => Polygons.Length;

    /// <summary>A bit for each area that there is.</summary>
    public int Areas { get; }

    internal int TurnCount { get; }

    internal bool Allows(int polygon, int mask) => (mask >> Polygons[polygon].Area & 1) != 0;

    internal ReadOnlySpan<Vector2> CornersOf(int polygon) =>
        corners.AsSpan(Polygons[polygon].FirstCorner, Polygons[polygon].CornerCount);

    internal ReadOnlySpan<Link> LinksOf(int polygon) =>
        Links.AsSpan(Polygons[polygon].FirstLink, Polygons[polygon].LinkCount);

    internal Vector3 Lift(int polygon, Vector2 place)
    {
        var slope = Polygons[polygon].Slope;
        return new(place.X, slope.X * place.X + slope.Y * place.Y + slope.Z, place.Y);
    }

    internal static Vector2 Flat(Vector3 point) => new(point.X, point.Z);

    // ---- Questions

    /// <summary>The point of the ground that is nearest to another one, if there is any so near.</summary>
    public bool Nearest(Vector3 point, float within, int mask, out Vector3 found) =>
        Nearest(point, within, mask, out found, out _);

    internal bool Nearest(Vector3 point, float within, int mask, out Vector3 found, out int polygon)
    {
        var least = within * within;
        var place = Flat(point);
        found = default;
        polygon = -1;
        for (var i = 0; i < Polygons.Length; i++)
        {
            ref var candidate = ref Polygons[i];
            var aside = Vector2.Clamp(place, candidate.Min, candidate.Max) - place;
            if (aside.LengthSquared() > least || (mask >> candidate.Area & 1) == 0)
                continue;
            var at = Lift(i, Clamp(i, place));
            var distance = Vector3.DistanceSquared(at, point);
            if (distance <= least)
            {
                least = distance;
                found = at;
                polygon = i;
            }
        }
        return polygon >= 0;
    }

    /// <summary>The nearest point beyond which the ground of these areas ends.</summary>
    public bool NearestBorder(Vector3 point, int mask, out Vector3 found)
    {
        var least = float.MaxValue;
        var place = Flat(point);
        found = default;
        for (var i = 0; i < Polygons.Length; i++)
        {
            if (!Allows(i, mask)
                || Vector2.DistanceSquared(Vector2.Clamp(place, Polygons[i].Min, Polygons[i].Max), place) > least)
                continue;
            var ring = CornersOf(i);
            for (var j = 0; j < ring.Length; j++)
            {
                var at = Space.Polygons.NearestOnLine(ring[j], ring[(j + 1) % ring.Length], place);
                var distance = Vector2.DistanceSquared(at, place);
                if (distance < least && !IsOpen(i, at, mask))
                {
                    least = distance;
                    found = Lift(i, at);
                }
            }
        }
        return least < float.MaxValue;
    }

    /// <summary>Whether one can go on from a point at the edge of a polygon.</summary>
    bool IsOpen(int polygon, Vector2 edge, int mask)
    {
        const float near = NavMeshBuilder.Gap * NavMeshBuilder.Gap;
        foreach (var link in LinksOf(polygon))
            if (Allows(link.To, mask)
                && Vector2.DistanceSquared(Space.Polygons.NearestOnLine(link.Left, link.Right, edge), edge) < near)
                return true;
        return false;
    }

    /// <summary>
    /// The corners of the shortest way, without its beginning. A place off the ground counts as the nearest point on
    /// it, if that is not further than half a unit away.
    /// </summary>
    public PathState FindPath(Vector3 from, Vector3 to, int mask, List<Vector3> corners)
    {
        corners.Clear();
        var start = PolygonAt(Flat(from), mask);
        if (start < 0 && !Nearest(from, float.MaxValue, ~0, out from, out start))
            return PathState.None;
        return FindPath(start, from, to, mask, corners);
    }

    internal PathState FindPath(int start, Vector3 from, Vector3 to, int mask, List<Vector3> corners)
    {
        corners.Clear();
        return paths.Find(start, Flat(from), to, mask, corners);
    }

    // ---- Moving over it

    /// <summary>The polygon under a place, an allowed one first; -1 if there is none.</summary>
    internal int PolygonAt(Vector2 place, int mask)
    {
        var closed = -1;
        for (var i = 0; i < Polygons.Length; i++)
        {
            if (Vector2.DistanceSquared(Clamp(i, place), place) > NavMeshBuilder.Gap * NavMeshBuilder.Gap)
                continue;
            if (Allows(i, mask))
                return i;
            closed = i;
        }
        return closed;
    }

    internal bool Contains(int polygon, Vector2 place)
    {
        ref var it = ref Polygons[polygon];
        if (place.X < it.Min.X || place.Y < it.Min.Y || place.X > it.Max.X || place.Y > it.Max.Y)
            return false;
        var ring = CornersOf(polygon);
        for (var i = 0; i < ring.Length; i++)
            if (Space.Polygons.Side(ring[i], ring[i + 1 == ring.Length ? 0 : i + 1], place) < -1e-5f)
                return false;
        return true;
    }

    /// <summary>The place itself, or the nearest one in the polygon.</summary>
    internal Vector2 Clamp(int polygon, Vector2 place)
    {
        if (Contains(polygon, place))
            return place;
        var ring = CornersOf(polygon);
        var best = place;
        var least = float.MaxValue;
        for (var i = 0; i < ring.Length; i++)
        {
            var at = Space.Polygons.NearestOnLine(ring[i], ring[i + 1 == ring.Length ? 0 : i + 1], place);
            var distance = Vector2.DistanceSquared(at, place);
            if (distance < least)
            {
                best = at;
                least = distance;
            }
        }
        return best;
    }

    /// <summary>
    /// Goes from one place towards another and stops as near to it as the borders let it, so that it slides along them.
    /// Who stands where the mask forbids it may still leave that area.
    /// </summary>
    internal Vector2 Slide(ref int polygon, Vector2 from, Vector2 to, int mask)
    {
        if (Contains(polygon, to))
            return to;
        mask |= 1 << Polygons[polygon].Area;
        // Only what lies between the two places is looked at: the ground behind a wall is no way there.
        var middle = (from + to) / 2;
        var reach = Vector2.DistanceSquared(from, to) / 4 + 1e-4f;
        var best = Clamp(polygon, to);
        var bestAt = polygon;
        var least = Vector2.DistanceSquared(best, to);
        search++;
        seen[polygon] = search;
        var count = 1;
        waiting[0] = polygon;
        for (var i = 0; i < count; i++)
            foreach (var link in LinksOf(waiting[i]))
            {
                if (seen[link.To] == search || !Allows(link.To, mask))
                    continue;
                var opening = Space.Polygons.NearestOnLine(link.Left, link.Right, middle);
                if (Vector2.DistanceSquared(opening, middle) > reach)
                    continue;
                seen[link.To] = search;
                waiting[count++] = link.To;
                var at = Clamp(link.To, to);
                var distance = Vector2.DistanceSquared(at, to);
                if (distance < least)
                {
                    best = at;
                    bestAt = link.To;
                    least = distance;
                }
                if (distance == 0)
                {
                    polygon = link.To;
                    return to;
                }
            }
        polygon = bestAt;
        return best;
    }

    /// <summary>
    /// Where to step instead, if a wall stands in the way that ends soon: round its end. Who slides along it anyway
    /// isn't turned back.
    /// </summary>
    internal Vector2 RoundEnd(int polygon, Vector2 from, Vector2 to, int mask)
    {
        const float held = 0.3f, widest = 2.4f, beyond = 1;
        var step = Vector2.Distance(from, to);
        var way = Vector2.Normalize(to - from);
        var at = polygon;
        var slid = (Slide(ref at, from, to, mask) - from) / step;
        if (Vector2.Dot(slid, way) > held)
            return to;
        for (var aside = widest / 4; aside <= widest; aside += widest / 4)
            foreach (var side in (ReadOnlySpan<Vector2>)[new(-way.Y, way.X), new(way.Y, -way.X)])
            {
                at = polygon;
                var end = Slide(ref at, from, from + side * aside, mask);
                if (end != from && Vector2.Dot(slid, side) > -held && IsClear(at, end, end + way * beyond, mask))
                    return from + Vector2.Normalize(end - from) * step;
            }
        return to;
    }

    /// <summary>Whether a straight way leads from one place to the other.</summary>
    internal bool IsClear(int polygon, Vector2 from, Vector2 to, int mask)
    {
        const float touch = 0.01f;
        if (Contains(polygon, to))
            return true;
        var way = Vector2.Normalize(to - from);
        for (var steps = 0; steps < Polygons.Length; steps++)
        {
            var next = -1;
            var farthest = float.MinValue;
            foreach (var link in LinksOf(polygon))
            {
                // It has to pass between the two ends; touching one of them is enough.
                var left = Space.Polygons.Cross(way, link.Left - from);
                var right = Space.Polygons.Cross(way, link.Right - from);
                if (left < -touch || right > touch || left <= right || !Allows(link.To, mask))
                    continue;
                var at = Vector2.Lerp(link.Left, link.Right, Math.Clamp(left / (left - right), 0, 1));
                var ahead = Vector2.Dot(at - from, way);
                if (ahead > farthest)
                {
                    next = link.To;
                    farthest = ahead;
                }
            }
            if (next < 0)
                return Vector2.DistanceSquared(Clamp(polygon, to), to) < touch * touch;
            polygon = next;
            if (Contains(polygon, to))
                return true;
        }
        return false;
    }
}
