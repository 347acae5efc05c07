using Engine.Core;

namespace Engine.UI.Painting;

/// <summary>
/// Which of two objects is drawn over the other by its place in the tree: the one that a walk from the top meets later.
/// </summary>
static class TreeOrder
{
    public static int Compare(Transform a, Transform b)
    {
        if (ReferenceEquals(a, b))
            return 0;
        var depthA = DepthOf(a);
        var depthB = DepthOf(b);
        var left = a;
        var right = b;
        for (var depth = depthA; depth > depthB; depth--)
            left = left.Parent!;
        for (var depth = depthB; depth > depthA; depth--)
            right = right.Parent!;
        if (ReferenceEquals(left, right))
            return depthA - depthB;
        while (!ReferenceEquals(left.Parent, right.Parent))
        {
            left = left.Parent!;
            right = right.Parent!;
        }
        return left.SiblingIndex - right.SiblingIndex;
    }

    public static int DepthOf(Transform at)
    {
        var depth = 0;
        for (; at.Parent is { } parent; at = parent)
            depth++;
        return depth;
    }
}
