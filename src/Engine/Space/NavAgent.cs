using System.Numerics;
using Engine.Core;

namespace Engine.Space;

/// <summary>
/// Walks over the ground, and holds its object on it: wherever the object is placed, it stays where the agent may
/// stand. A small step slides along the border, a long one lands on the nearest ground.
/// </summary>
public sealed class NavAgent : Component, IPlaceKeeper
{
    /// <summary>Placed further away than this, it is taken for a leap and not for a step.</summary>
    public const float LongestStep = 3;

    const float Arrived = 0.02f;
    const float RestBetweenPaths = 0.2f;

    readonly List<Vector3> corners = new(16);
    NavMesh? mesh;
    int polygon = -1;
    int next;
    [Content] int areaMask = -1;
    Vector3 destination;
    Vector2 lastPlace;
    float pathAge;
    bool isPathOld;
    bool isOwnMove;

    /// <summary>Half the width of the agent at scale 1.</summary>
    public float Radius = 0.5f;

    public float Height = 2;

    /// <summary>Units a second along a path. It starts, turns and stops at once.</summary>
    public float Speed = 3.5f;

    /// <summary>Whether others are solid for it, and it for them.</summary>
    public bool Avoids = true;

    /// <summary>The one with the lower number goes first, and the other one makes way.</summary>
    public int Priority = 50;

    /// <summary>
    /// A bit for each area on which it may stand. If there is none of them, it is pinned: it
    /// neither moves nor is pushed.
    /// </summary>
    public int AreaMask
    {
        get => areaMask;
        set
        {
            if (areaMask == value)
                return;
            areaMask = value;
            isPathOld = true; // other ways may be open now
            // At the edge of what is closed, it stands on the open side.
            if (polygon >= 0
                && !mesh!.Allows(polygon, value)
                && mesh.Nearest(mesh.Lift(polygon, Place), NavMeshBuilder.Gap, value, out _, out var open))
                polygon = open;
        }
    }

    /// <summary>Where it is going; its own place if it has nowhere to go.</summary>
    public Vector3 Destination
    {
        get => PathState == PathState.None ? Transform.Position : destination;
        set
        {
            destination = value;
            FindPath();
        }
    }

    /// <summary>
    /// How far its path leads. It stays so after the arrival, and who is pushed off the goal comes back.
    /// </summary>
    public PathState PathState { get; private set; }

    /// <summary>Whether it is on its way.</summary>
    public bool HasPath => next < corners.Count;

    /// <summary>Whether what is left of its way leads round something.</summary>
    public bool HasBend => next < corners.Count - 1;

    /// <summary>How fast it went in the last step, by itself or by somebody's hand; others steer by that.</summary>
    internal Vector2 Velocity { get; private set; }

    internal Vector2 Place { get; private set; }
    internal float Girth { get; private set; }
    internal bool IsPinned { get; private set; }
    internal float Covered { get; private set; }
    internal int Side, NextSide;

    protected override void OnEnable()
    {
        World.Current.Service<NavService>().Add(this);
        Transform.Keeper = this;
        Land(Transform.Position, AreaMask);
        lastPlace = Place;
    }

    protected override void OnDisable()
    {
        World.Current.Service<NavService>().Remove(this);
        Transform.Keeper = null;
        Stop();
    }

    /// <summary>Stays where it is and forgets where it was going.</summary>
    public void Stop()
    {
        corners.Clear();
        next = 0;
        PathState = PathState.None;
    }

    /// <summary>Stands on the ground nearest to a point at once, whatever its mask says.</summary>
    public void Warp(Vector3 point)
    {
        Stop();
        Land(point, ~0);
        lastPlace = Place;
    }

    /// <summary>
    /// Where a step leads that somebody steers: to the point itself, or round the end of a wall, such as a gate's post,
    /// that would hold him.
    /// </summary>
    public Vector3 Steer(Vector3 point)
    {
        if (!IsOnMesh() || Pinned())
            return point;
        var place = NavMesh.Flat(point);
        if (place == Place || Vector2.Distance(place, Place) > LongestStep)
            return point;
        place = mesh!.RoundEnd(polygon, Place, place, AreaMask);
        return new(place.X, point.Y, place.Y);
    }

    // ---- Holding the object on the ground

    Vector3 IPlaceKeeper.Keep(Vector3 local)
    {
        if (isOwnMove)
            return local;
        var parent = Transform.Parent;
        var wanted = parent is null ? local : parent.TransformPoint(local);
        var kept = Hold(wanted);
        if (kept == wanted)
            return local;
        return parent is null ? kept : parent.InverseTransformPoint(kept);
    }

    /// <summary>The place in the world that the agent gets when it is put somewhere.</summary>
    Vector3 Hold(Vector3 wanted)
    {
        if (!IsOnMesh())
            return wanted;
        if (Pinned())
            return Transform.Position;
        var place = NavMesh.Flat(wanted);
        if (Vector2.DistanceSquared(place, Place) > LongestStep * LongestStep)
        {
            if (mesh!.Nearest(wanted, float.MaxValue, AreaMask, out var found, out var at))
            {
                Place = NavMesh.Flat(found);
                polygon = at;
            }
        }
        else
        {
            Place = mesh!.Slide(ref polygon, Place, place, AreaMask);
        }
        return mesh!.Lift(polygon, Place);
    }

    /// <summary>Finds its polygon when the ground is another one than before. False if there is none at all.</summary>
    bool IsOnMesh()
    {
        var current = NavMesh.Current;
        if (ReferenceEquals(mesh, current) && polygon >= 0)
            return true;
        if (current.IsEmpty)
            return false;
        Land(Transform.Position, AreaMask);
        isPathOld = true;
        return true;
    }

    bool Pinned() => (AreaMask & mesh!.Areas) == 0;

    void Land(Vector3 point, int mask)
    {
        mesh = NavMesh.Current;
        polygon = -1;
        if (mesh.Nearest(point, float.MaxValue, mask, out var found, out var at)
            || mesh.Nearest(point, float.MaxValue, ~0, out found, out at))
        {
            point = found;
            polygon = at;
        }
        Place = NavMesh.Flat(point);
        Put(point);
    }

    void Put(Vector3 point)
    {
        isOwnMove = true;
        Transform.Position = point;
        isOwnMove = false;
    }

    // ---- Walking

    internal void BeginStep()
    {
        IsOnMesh();
        Girth = Radius * Transform.LocalScale.X;
        IsPinned = Pinned();
        Covered = Vector2.Distance(Place, lastPlace);
        Velocity = (Place - lastPlace) / Time.Delta;
        lastPlace = Place;
    }

    internal void EndStep()
    {
        // The last place stays as it is: what the agent has done itself counts as its speed in the next step.
        if (Place != lastPlace)
            Put(mesh!.Lift(polygon, Place));
    }

    internal void Shift(Vector2 way)
    {
        if (way != default)
            Place = mesh!.Slide(ref polygon, Place, Place + way, AreaMask);
    }

    internal void Walk(List<NavAgent> others)
    {
        pathAge += Time.Delta;
        if (PathState == PathState.None || IsPinned)
            return;
        var left = Speed * Time.Delta;
        // A path can lose its worth, and its end the agent, when somebody pushes it away.
        if (isPathOld || !HasPath && Vector2.Distance(Place, NavMesh.Flat(corners[^1])) > left)
            FindPath();
        if (!HasPath || left <= 0)
            return;
        SkipCorners();
        while (HasPath && NavMesh.Flat(corners[next]) == Place)
            next++; // the last step ended just there, and from there no way leads to it
        if (!HasPath)
            return; // the new path ends where it stands
        var corner = NavMesh.Flat(corners[next]);
        var start = Place;
        var wanted = Vector2.Normalize(corner - Place) * Speed;
        var way = Avoids ? Crowd.Steer(this, wanted, others) : wanted;
        if (way != wanted)
        {
            Place = mesh!.Slide(ref polygon, Place, Place + way * Time.Delta, AreaMask);
        }
        else
        {
            // Round corners without losing time at them.
            while (HasPath && left > 0)
            {
                corner = NavMesh.Flat(corners[next]);
                var distance = Vector2.Distance(Place, corner);
                var to = distance <= left ? corner : Vector2.Lerp(Place, corner, left / distance);
                Place = mesh!.Slide(ref polygon, Place, to, AreaMask);
                left -= distance;
                if (left >= 0)
                    next++;
            }
        }
        if (Place != start)
            Transform.Rotation = Angles.Yaw(MathF.Atan2(Place.X - start.X, Place.Y - start.Y) * (180 / MathF.PI));
    }

    /// <summary>
    /// Goes for the next corner as soon as the way there is clear, and looks for another path when this one is not.
    /// </summary>
    void SkipCorners()
    {
        while (next + 1 < corners.Count && mesh!.IsClear(polygon, Place, NavMesh.Flat(corners[next + 1]), AreaMask))
            next++;
        if (pathAge > RestBetweenPaths && !mesh!.IsClear(polygon, Place, NavMesh.Flat(corners[next]), AreaMask))
            FindPath();
    }

    void FindPath()
    {
        next = 0;
        pathAge = 0;
        isPathOld = false;
        PathState = IsOnMesh()
            ? mesh!.FindPath(polygon, Transform.Position, destination, AreaMask, corners)
            : PathState.None;
        if (corners.Count == 0)
            PathState = PathState.None;
        else if (Vector2.Distance(Place, NavMesh.Flat(corners[^1])) < Arrived)
            next = corners.Count;
    }
}
