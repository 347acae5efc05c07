using System.Numerics;
using Engine.Core;

namespace Engine.UI;

/// <summary>Places its children in cells of one size, row by row.</summary>
public sealed class Grid : LayoutGroup
{
    [Content] int columns;
    [Content] Vector2 cell = new(100);
    [Content] Align align;

    /// <summary>How many cells stand in each row; 0 for as many as there is room for.</summary>
    public int Columns { get => columns; set => Set(ref columns, value); }

    /// <summary>Width and height of a cell.</summary>
    public Vector2 Cell { get => cell; set => Set(ref cell, value); }

    /// <summary>
    /// Where the cells stand from left to right when there is room left. Too few for a whole row count as one.
    /// </summary>
    public Align Align { get => align; set => Set(ref align, value); }

    protected override Vector2 Arrange(List<RectTransform> children, Vector2 room)
    {
        var perRow = columns > 0 ? columns : Math.Max(1, (int)((room.X + Gap) / (cell.X + Gap)));
        var rows = (children.Count + perRow - 1) / perRow;
        var step = cell + new Vector2(Gap);
        var used = new Vector2(Math.Min(perRow, children.Count), rows) * step;
        if (children.Count > 0)
            used -= new Vector2(Gap); // there is none behind the last cell
        var rest = Fit.HasFlag(Fit.Width) ? 0 : room.X - used.X;
        var start = align.Before(rest);
        for (var i = 0; i < children.Count; i++)
            Put(children[i], new(start + i % perRow * step.X, i / perRow * step.Y), cell);
        return used;
    }
}
