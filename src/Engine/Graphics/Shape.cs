using Engine.Core;

namespace Engine.Graphics;

/// <summary>A plain body in one colour. It is 1 in size, about the object's place; the scale makes it what it is.</summary>
public sealed class Shape : Component
{
    public ShapeKind Kind;

    /// <summary>With an alpha below 1, what is behind shows through.</summary>
    public Color Color = Color.White;

    /// <summary>How far it shines by itself: 0 is lit like everything, 1 keeps its colour in the dark.</summary>
    public float Glow;

    /// <summary>How far it fades towards its outline, from 0 to 1: light in the air, mist, the shade below a tree. For spheres.</summary>
    public float Soft;

    /// <summary>Laid on each side and coloured by <see cref="Color"/>.</summary>
    public Texture? Texture;

    internal float Depth;

    internal bool IsGlassy => Color.A < 1 || Soft > 0;

    protected override void OnEnable() => World.Current.Service<Drawing>().Shapes.Add(this);

    protected override void OnDisable() => World.Current.Service<Drawing>().Shapes.Remove(this);
}
