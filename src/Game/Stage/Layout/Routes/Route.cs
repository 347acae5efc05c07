using System.Numerics;
using Engine.Core;

namespace Game.Stage;

/// <summary>The <see cref="PathPoint"/>s below an object by their numbers, and how far somebody has come along them.</summary>
public sealed class Route
{
    PathPoint[] m_arrAllPathList = [];

    public int Count => m_arrAllPathList.Length;

    /// <summary>The number of the point that is next to be reached.</summary>
    public int Index { get; set; }

    public bool IsReversed { get; private set; }

    public PathPoint? this[int index] => index >= 0 && index < m_arrAllPathList.Length ? m_arrAllPathList[index] : null;

    public PathPoint? Current => this[Index];

    /// <summary>The one after that; none at the end.</summary>
    public PathPoint? Next => this[Index + (IsReversed ? -1 : 1)];

    /// <summary>A point without a number is left out, and a gap in the numbers is closed.</summary>
    public void Read(GameObject? root)
    {
        var found = root ? root.GetAllBelow<PathPoint>() : [];
        foreach (var point in found)
            if (!int.TryParse(point.Name.Replace(nameof(PathPoint), ""), out point.m_pathIndex)
                || point.m_pathIndex <= 0)
                VezLogManager.Warning("{0} has no number, and is left out of its route", point.Transform.Path);
        m_arrAllPathList = [.. found.Where(point => point.m_pathIndex > 0).OrderBy(point => point.m_pathIndex)];
        PutOnGround();
    }

    public void PutOnGround()
    {
        foreach (var point in m_arrAllPathList)
            point.Transform.PutOnGround();
    }

    /// <summary>-1 without any points.</summary>
    public int NearestTo(Vector3 place)
    {
        var nearest = -1;
        var least = float.MaxValue;
        for (var i = 0; i < m_arrAllPathList.Length; i++)
            if (Vector3.DistanceSquared(m_arrAllPathList[i].Transform.Position, place) is var distance
                && distance < least)
            {
                nearest = i;
                least = distance;
            }
        return nearest;
    }

    /// <summary>By how much a place is nearer to the next point than the current one is; below 0 at the end.</summary>
    public float Lead(Vector3 place) => Current is { } current && Next is { Transform.Position: var next }
        ? Vector3.Distance(current.Transform.Position, next) - Vector3.Distance(place, next) : -1;

    public void Advance() => Index += IsReversed ? -1 : 1;

    /// <summary>Turns round at a point that says so, and answers whether it did.</summary>
    public bool TurnIfMarked()
    {
        var turns = Current is { m_bReverseCheck: true };
        IsReversed ^= turns;
        return turns;
    }
}
