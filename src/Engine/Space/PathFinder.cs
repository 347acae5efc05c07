using System.Numerics;

namespace Engine.Space;

/// <summary>
/// Finds the shortest way over a mesh. It follows what can be seen from a corner through the openings between polygons,
/// and turns at the ends of those openings. What it works with is kept, so a question costs no memory.
/// </summary>
sealed class PathFinder(NavMesh mesh)
{
    /// <summary>What is seen of an opening from the last corner of a way, and the polygon behind it.</summary>
    struct View
    {
        public int Before, From, Polygon;
        public Vector2 Corner, Left, Right;
        public int LeftTurn, RightTurn; // the numbers of corners at the ends; -1 where there is none to turn at
        public float Length; // up to the corner
    }

    const int Goal = -1;

    /// <summary>A smaller share of an opening is a matter of rounding, and nothing to look through.</summary>
    const float Sliver = 1e-4f;

    /// <summary>How far off the ground a place may be and still count as reached.</summary>
    const float Reach = 0.5f;

    readonly List<View> views = new(1024);
    readonly PriorityQueue<int, float> open = new(1024);
    readonly float[] shortest = new float[mesh.TurnCount];
    readonly bool[] isReached = new bool[mesh.Polygons.Length];
    readonly Queue<int> reached = new(mesh.Polygons.Length);
    Vector2 goal;

    public PathState Find(int start, Vector2 from, Vector3 to, int mask, List<Vector3> corners)
    {
        // Who stands where the mask forbids it may leave that area.
        mask |= 1 << mesh.Polygons[start].Area;
        var isNear = mesh.Nearest(to, Reach, mask, out var found, out var end);
        goal = NavMesh.Flat(found);
        if (isNear && mesh.IsClear(start, from, goal, mask))
        {
            corners.Add(found);
            return PathState.Complete;
        }
        Spread(start, mask);
        var isComplete = isNear && isReached[end];
        if (!isComplete)
        {
            end = Nearest(to, out found);
            goal = NavMesh.Flat(found);
        }
        var last = start == end ? -1 : Search(start, from, end, mask);
        for (var at = last; at >= 0; at = views[at].Before)
        {
            var corner = views[at].Corner;
            if (corner != from && (corners.Count == 0 || corner != NavMesh.Flat(corners[^1])))
                corners.Add(mesh.Lift(views[at].Polygon == Goal ? end : views[at].Polygon, corner));
        }
        corners.Reverse();
        corners.Add(found);
        return isComplete ? PathState.Complete : PathState.Partial;
    }

    /// <summary>Marks all polygons to which some way leads.</summary>
    void Spread(int start, int mask)
    {
        Array.Clear(isReached);
        isReached[start] = true;
        reached.Enqueue(start);
        while (reached.TryDequeue(out var polygon))
            foreach (var link in mesh.LinksOf(polygon))
                if (!isReached[link.To] && mesh.Allows(link.To, mask))
                {
                    isReached[link.To] = true;
                    reached.Enqueue(link.To);
                }
    }

    /// <summary>The polygon with the point that is nearest to a place, of those to which some way leads.</summary>
    int Nearest(Vector3 to, out Vector3 found)
    {
        var best = -1;
        var least = float.MaxValue;
        found = default;
        for (var i = 0; i < isReached.Length; i++)
        {
            if (!isReached[i])
                continue;
            var at = mesh.Lift(i, mesh.Clamp(i, NavMesh.Flat(to)));
            var distance = Vector3.DistanceSquared(at, to);
            if (distance < least)
            {
                best = i;
                found = at;
                least = distance;
            }
        }
        return best;
    }

    /// <summary>The last view of the shortest way to the goal; -1 if there is none.</summary>
    int Search(int start, Vector2 from, int end, int mask)
    {
        views.Clear();
        open.Clear();
        Array.Fill(shortest, float.MaxValue);
        foreach (var link in mesh.LinksOf(start))
            if (mesh.Allows(link.To, mask))
                Add(new()
                {
                    Before = -1,
                    From = start,
                    Polygon = link.To,
                    Corner = from,
                    Left = link.Left,
                    Right = link.Right,
                    LeftTurn = link.LeftTurn,
                    RightTurn = link.RightTurn,
                });
        while (open.TryDequeue(out var at, out _))
        {
            var view = views[at];
            if (view.Polygon == Goal)
                return at;
            if (view.Polygon == end)
            {
                End(view, at);
                continue;
            }
            foreach (var link in mesh.LinksOf(view.Polygon))
                if (link.To != view.From && mesh.Allows(link.To, mask))
                    Pass(view, at, link);
        }
        return -1;
    }

    /// <summary>
    /// Goes on through a further opening: what is seen of it, and what lies round either end of the last one.
    /// </summary>
    void Pass(in View view, int at, in NavMesh.Link link)
    {
        var toLeft = view.Left - view.Corner;
        var toRight = view.Right - view.Corner;
        if (Near(Polygons.NearestOnLine(view.Left, view.Right, view.Corner), view.Corner))
        {
            // Who stands in an opening sees all that is behind it.
            if (!HasTurnedAbout(at, link.To))
                Add(Through(link, 0, 1, view.Corner, view.Length, at));
            return;
        }
        if (Math.Abs(Polygons.Cross(toRight, toLeft)) < 1e-4f)
        {
            // In line with the corner, an opening lets nobody see through; one can only turn at its near end.
            if (toLeft.LengthSquared() < toRight.LengthSquared())
                Turn(view, at, view.Left, view.LeftTurn, link, 0, 1);
            else
                Turn(view, at, view.Right, view.RightTurn, link, 0, 1);
            return;
        }
        // From 0 at the link's right end to 1 at its left end: where the two edges of the view cross it.
        var right = Part(view.Corner, toRight, link);
        var left = Part(view.Corner, toLeft, link);
        if (left > right + Sliver)
            Add(Through(link, right, left, view.Corner, view.Length, at));
        if (right > Sliver)
            Turn(view, at, view.Right, view.RightTurn, link, 0, right);
        if (left < 1 - Sliver)
            Turn(view, at, view.Left, view.LeftTurn, link, left, 1);
    }

    /// <summary>Whether the way has come to a polygon before, going round one corner.</summary>
    bool HasTurnedAbout(int at, int polygon)
    {
        for (var corner = views[at].Corner; at >= 0 && Near(views[at].Corner, corner); at = views[at].Before)
            if (views[at].From == polygon)
                return true;
        return false;
    }

    static bool Near(Vector2 a, Vector2 b) => Vector2.DistanceSquared(a, b) < NavMeshBuilder.Gap * NavMeshBuilder.Gap;

    /// <summary>The share of a link that lies to the right of a ray.</summary>
    static float Part(Vector2 from, Vector2 way, in NavMesh.Link link)
    {
        var left = Polygons.Cross(way, link.Left - from);
        var right = Polygons.Cross(way, link.Right - from);
        if (left <= 0)
            return right <= 0 ? 1 : 0;
        return right >= 0 ? 0 : right / (right - left);
    }

    /// <summary>Goes on round one end of the last opening, if there is a corner to turn at.</summary>
    void Turn(in View view, int at, Vector2 corner, int turn, in NavMesh.Link link, float right, float left)
    {
        var length = view.Length + Vector2.Distance(view.Corner, corner);
        if (turn < 0 || length > shortest[turn] + 1e-3f)
            return; // nothing to go round, or there was a shorter way to this corner
        shortest[turn] = Math.Min(length, shortest[turn]);
        Add(Through(link, right, left, corner, length, at));
    }

    /// <summary>What is seen of a link from a corner, given as shares of its width from its right end.</summary>
    View Through(in NavMesh.Link link, float right, float left, Vector2 corner, float length, int before) => new()
    {
        Before = before,
        From = views[before].Polygon,
        Polygon = link.To,
        Corner = corner,
        Length = length,
        Right = Vector2.Lerp(link.Right, link.Left, right),
        Left = Vector2.Lerp(link.Right, link.Left, left),
        RightTurn = right <= Sliver ? link.RightTurn : -1,
        LeftTurn = left >= 1 - Sliver ? link.LeftTurn : -1,
    };

    /// <summary>From here, the goal is seen or lies round one end of the opening.</summary>
    void End(in View view, int at)
    {
        var toLeft = view.Left - view.Corner;
        var toRight = view.Right - view.Corner;
        var way = goal - view.Corner;
        var corner = view.Corner;
        if (Polygons.Cross(toLeft, way) > 1e-4f)
            corner = view.Left;
        else if (Polygons.Cross(toRight, way) < -1e-4f)
            corner = view.Right;
        Add(new()
        {
            Before = at,
            Polygon = Goal,
            Corner = corner,
            Left = goal,
            Right = goal,
            Length = view.Length + Vector2.Distance(view.Corner, corner),
        });
    }

    void Add(in View view)
    {
        open.Enqueue(views.Count, view.Length + AtLeast(view));
        views.Add(view);
    }

    /// <summary>What is left to go from the corner through the opening, if nothing else is in the way.</summary>
    float AtLeast(in View view)
    {
        // Who has to come back through the opening goes as far as to the goal's mirror image behind it.
        var opening = view.Left - view.Right;
        var end = goal;
        var depth = Polygons.Cross(opening, goal - view.Right);
        if (depth * Polygons.Cross(opening, view.Corner - view.Right) > 0)
            end -= new Vector2(-opening.Y, opening.X) * (2 * depth / opening.LengthSquared());
        var way = end - view.Corner;
        var side = view.Corner;
        if (Polygons.Cross(way, view.Left - view.Corner) < 0)
            side = view.Left;
        else if (Polygons.Cross(way, view.Right - view.Corner) > 0)
            side = view.Right;
        return Vector2.Distance(view.Corner, side) + Vector2.Distance(side, end);
    }
}
