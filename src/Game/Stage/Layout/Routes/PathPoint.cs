using Engine.Core;

namespace Game.Stage;

/// <summary>One of the points that lead through a stage. They are called PathPoint1, PathPoint2 …</summary>
public sealed class PathPoint : Component
{
    /// <summary>Who ends its way here has won a stage that is about getting there.</summary>
    public bool m_bStageModeEndCheck;

    /// <summary>Who comes here turns round.</summary>
    public bool m_bReverseCheck;

    /// <summary>The number in its name.</summary>
    public int m_pathIndex = 1;
}
