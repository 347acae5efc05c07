using Engine.Core;

namespace Game.Stage;

/// <summary>One of the points that lead through a stage. They are called PathPoint1, PathPoint2 …</summary>
public sealed class PathPoint : Component
{
    public int m_pathIndex;
}
