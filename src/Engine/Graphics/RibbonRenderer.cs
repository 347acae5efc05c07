using System.Numerics;
using Engine.Animation;
using Engine.Core;

namespace Engine.Graphics;

/// <summary>What trails and lines have in common: how their band looks.</summary>
public abstract class RibbonRenderer : Renderer, IColored
{
    static readonly PictureMaterials usual = new("Ribbon");

    [Content] Color color = Color.White;

    /// <summary>At its beginning.</summary>
    public float Width = 0.2f;

    /// <summary>At its end.</summary>
    public float EndWidth;

    /// <summary>From the beginning to the end, at equal distances.</summary>
    public Color[] Colors = [Color.White, new(1, 1, 1, 0)];

    /// <summary>Laid along the band, with its left side at the beginning.</summary>
    public Sprite? Picture;

    /// <summary>1 adds light to what is behind, 0 covers it.</summary>
    public float Shine = 1;

    /// <summary>How white the middle of the band is.</summary>
    public float Core;

    private protected readonly Ribbon Ribbon = new();

    /// <summary>Laid over all colours.</summary>
    public Color Color { get => color; set => color = value; }

    private protected abstract bool IsLocal { get; }

    public override Bounds Bounds => IsLocal ? Ribbon.Mesh.Bounds.Moved(Transform.ToWorld) : Ribbon.Mesh.Bounds;

    private protected Color ColorAt(float share)
    {
        if (Colors.Length == 0)
            return Color.White;
        var at = share * (Colors.Length - 1);
        return Color.Lerp(Colors[(int)at], Colors[Math.Min((int)at + 1, Colors.Length - 1)], at - (int)at);
    }

    internal override Mesh? DrawnMesh => Ribbon.Mesh.Triangles.Length > 0 ? Ribbon.Mesh : null;

    internal override ReadOnlySpan<Material> DrawnMaterials => base.DrawnMaterials is { Length: > 0 } own ? own : usual[Picture];

    internal override bool IsMirrored => false;

    internal override int Write(Rows rows, View view)
    {
        var pixels = Picture?.Pixels ?? new(0, 0, 1, 1);
        return WriteBody(rows, IsLocal ? Transform.ToWorld : Matrix4x4.Identity, color,
            new(Rows.Pack(pixels.X, pixels.Y), Rows.Pack(pixels.Z, pixels.W), Shine, Core));
    }
}
