using System.Numerics;
using Engine.Core;

namespace Engine.UI;

/// <summary>Children one after the other: what a row and a column share.</summary>
public abstract class LineGroup : LayoutGroup
{
    [Content] Align align, across = Align.Middle;
    [Content] bool stretches, shares;

    /// <summary>Where the children stand along the line when there is room left.</summary>
    public Align Align { get => align; set => Set(ref align, value); }

    /// <summary>Where each stands across the line.</summary>
    public Align Across { get => across; set => Set(ref across, value); }

    /// <summary>Whether each child is as thick as the line.</summary>
    public bool Stretches { get => stretches; set => Set(ref stretches, value); }

    /// <summary>Whether the children divide the length of the line equally.</summary>
    public bool Shares { get => shares; set => Set(ref shares, value); }

    /// <summary>Exchanges x and y for a column, so that the rest can think of a row.</summary>
    protected abstract Vector2 Turn(Vector2 value);

    protected override Vector2 Arrange(List<RectTransform> children, Vector2 room)
    {
        room = Turn(room);
        var length = Gap * Math.Max(children.Count - 1, 0);
        var thickness = 0f;
        foreach (var child in children)
        {
            var size = Turn(child.Size);
            length += size.X;
            thickness = Math.Max(thickness, size.Y);
        }
        var isFitted = Turn(new(Fit.HasFlag(Fit.Width) ? 1 : 0, Fit.HasFlag(Fit.Height) ? 1 : 0));
        if (isFitted.X == 1)
            room.X = length;
        if (isFitted.Y == 1)
            room.Y = thickness;
        var share = (room.X - Gap * (children.Count - 1)) / Math.Max(children.Count, 1);
        var at = shares ? 0 : align.Before(room.X - length);
        foreach (var child in children)
        {
            var size = Turn(child.Size);
            if (shares)
                size.X = share;
            if (stretches)
                size.Y = room.Y;
            Put(child, Turn(new(at, across.Before(room.Y - size.Y))), Turn(size));
            at += size.X + Gap;
        }
        return Turn(new(length, thickness));
    }
}
