using System.Numerics;
using Engine.Graphics;
using Engine.UI;

namespace Game.UI.Framework;

/// <summary>
/// The sockets that a few tiles leave free in their window, so that a bag which is nearly empty still looks like one.
/// </summary>
public sealed class EmptyPlaces : Graphic
{
    public Sprite Sprite;

    (Vector2 Cell, int Columns, int Taken) tiles;

    public void Follow(Vector2 cell, int columns, int taken) => Set(ref tiles, (cell, columns, taken));

    protected override void Paint(Painter painter)
    {
        var (cell, columns, taken) = tiles;
        if (taken == 0)
            return;
        painter.Use(Sprite.Texture);
        var page = new Vector2(Sprite.Texture.Width, Sprite.Texture.Height);
        var pixels = Sprite.Pixels;
        var low = new Vector2(pixels.X, pixels.Y + pixels.W) / page;
        var high = new Vector2(pixels.X + pixels.Z, pixels.Y) / page;
        for (var i = taken; i < columns * (int)(Rect.Size.Y / cell.Y); i++)
        {
            var corner = Rect.Corner + new Vector2(i % columns * cell.X, Rect.Size.Y - (i / columns + 1) * cell.Y);
            painter.Quad(corner, corner + cell, low, high);
        }
    }
}
