using Engine.Core;

namespace Engine.Graphics;

/// <summary>
/// A plain body in one colour. It is 1 in size, about the object's place; the scale makes it what it is.
/// </summary>
public sealed class Shape : Renderer
{
    static readonly Mesh?[] meshes = new Mesh?[Enum.GetValues<ShapeKind>().Length];
    static readonly Material[] solid = [new("Shape")], glassy = [new("Glass")], soft = [new("Soft")];
    static readonly Bounds bounds = new(new(-0.5f), new(0.5f));

    Material[]? pictured;

    /// <summary>What plain bodies look like.</summary>
    internal static ReadOnlySpan<Material> Solid => solid;

    public ShapeKind Kind;

    /// <summary>With an alpha below 1, what is behind shows through.</summary>
    public Color Color = Color.White;

    /// <summary>How far it shines by itself: 0 is lit like everything, 1 keeps its colour in the dark.</summary>
    public float Glow;

    /// <summary>
    /// How far it fades towards its outline, from 0 to 1: light in the air, mist, the shade below a tree. For spheres.
    /// </summary>
    public float Soft;

    /// <summary>A picture that is laid on each side and coloured by <see cref="Color"/>.</summary>
    public Texture? Texture;

    public override Bounds Bounds => bounds.Moved(Transform.ToWorld);

    Material[] Usual => Color.A < 1 ? glassy : solid;

    internal override Mesh? DrawnMesh => MeshOf(Kind);

    internal override ReadOnlySpan<Material> DrawnMaterials
    {
        get
        {
            if (base.DrawnMaterials is { Length: > 0 } own)
                return own;
            if (Soft > 0)
                return soft;
            return Texture ? Pictured(Texture) : Usual;
        }
    }

    internal override int Write(Rows rows, View view) =>
        WriteBody(rows, Transform.ToWorld, Color, new(Glow, Soft, 0, 0));

    /// <summary>The body itself, for others to use.</summary>
    public static Mesh MeshOf(ShapeKind kind) => meshes[(int)kind] ??= ShapeBuilder.Make(kind);

    Material[] Pictured(Texture picture)
    {
        var usual = Usual[0];
        if (pictured == null || pictured[0].Texture != picture || pictured[0].Shader != usual.Shader)
            pictured = [new(usual) { Texture = picture }];
        return pictured;
    }
}
