using Engine.Core;

namespace Engine.Graphics;

/// <summary>A plain body in one colour. It is 1 in size, about the object's place; the scale makes it what it is.</summary>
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

    /// <summary>Laid on each side and coloured by <see cref="Color"/>.</summary>
    public Texture? Texture;

    public override Bounds Bounds => bounds.Moved(Transform.ToWorld);

    bool IsGlassy => Color.A < 1;

    internal override Mesh? DrawnMesh => MeshOf(Kind);

    internal override ReadOnlySpan<Material> DrawnMaterials =>
        base.DrawnMaterials is { Length: > 0 } own ? own : Soft > 0 ? soft : Texture ? Pictured(Texture) : IsGlassy ? glassy : solid;

    internal override int Write(Rows rows, View view) =>
        WriteBody(rows, Transform.ToWorld, Color, new(Glow, Soft, 0, 0));

    /// <summary>The body itself, for others to use.</summary>
    public static Mesh MeshOf(ShapeKind kind) => meshes[(int)kind] ??= ShapeBuilder.Make(kind);

    Material[] Pictured(Texture picture)
    {
        if (pictured == null
            || pictured[0].Texture != picture
            || pictured[0].Shader != (IsGlassy ? glassy : solid)[0].Shader)
            pictured = [new((IsGlassy ? glassy : solid)[0]) { Texture = picture }];
        return pictured;
    }
}
