using System.Numerics;
using Engine.Animation;
using Engine.Core;
using Engine.Graphics.Particles;

namespace Engine.Graphics;

/// <summary>A picture in the world: a sign, a glow, a mark on the ground.</summary>
public sealed class SpriteRenderer : Renderer, IColored, IPictured
{
    [Content] Color color = Color.White;
    [Content] Sprite? sprite;

    /// <summary>Its height in the world before the object's scale.</summary>
    public float Size = 1;

    public ParticleFacing Facing = ParticleFacing.Object;

    /// <summary>1 adds light to what is behind, 0 covers it.</summary>
    public float Shine;

    public Color Color { get => color; set => color = value; }

    public Sprite? Sprite { get => sprite; set => sprite = value; }

    public override Bounds Bounds
    {
        get
        {
            var half = new Vector3(Extent.Length() / 2);
            return new(Transform.Position - half, Transform.Position + half);
        }
    }

    Vector2 Extent
    {
        get
        {
            var scale = Transform.Scale;
            return new Vector2(sprite == null || sprite.Size.Y == 0 ? 1 : sprite.Size.X / sprite.Size.Y, 1) * Size * new Vector2(scale.X, Facing == ParticleFacing.Ground ? scale.Z : scale.Y);
        }
    }

    internal override Mesh? DrawnMesh => sprite == null ? null : ParticleRows.Quad;

    internal override ReadOnlySpan<Material> DrawnMaterials => base.DrawnMaterials is { Length: > 0 } own ? own : ParticleRows.Materials[sprite];

    internal override bool IsMirrored => false;

    internal override int Write(Rows rows, View view)
    {
        ParticleRows.WritePicture(rows.Take(4), Transform, Extent, sprite!, color, Facing, Shine);
        return 1;
    }
}
