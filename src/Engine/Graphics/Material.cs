using System.Numerics;
using Engine.Assets;

namespace Engine.Graphics;

/// <summary>
/// A shader and values for it. A value that the material does not have is the one that everybody shares, see
/// <see cref="Shared"/>, or else the shader's own. Another shader can be put in at any time: the values stay.
/// </summary>
public sealed class Material : Asset
{
    record struct Value
    {
        public int Id;
        public Vector4 Numbers;
        public Texture? Texture;
        public Matrix4x4 Matrix;
    }

    /// <summary>The values that hold for every material without one of its own.</summary>
    public static readonly Material Shared = new();

    Value[] values = [];
    int count, lookVersion = -1;
    int? queue;

    Material() { }

    public Material(Shader shader) => Shader = shader;

    /// <summary>With the shader of that name. If there is none, it is drawn in a colour that tells so.</summary>
    public Material(string shader)
    {
        Shader = Shader.Find(shader);
        if (Shader == null)
            Log.Error($"there is no shader {shader}");
    }

    public Material(Material original) => CopyFrom(original);

    public Shader? Shader
    {
        get;
        set
        {
            field = value;
            Version++;
        }
    }

    /// <summary>The place in the order of drawing; setting it leaves the one of the shader.</summary>
    public int Queue
    {
        get => queue ?? Shader?.Queue ?? Shader.FirstOpaque;
        set => queue = value;
    }

    /// <summary>The main colour, "_Color".</summary>
    public Color Color
    {
        get => GetColor(MainColor);
        set => Set(MainColor, value);
    }

    /// <summary>The main texture, "_MainTex".</summary>
    public Texture? Texture
    {
        get => GetTexture(MainTexture);
        set => Set(MainTexture, value);
    }

    internal static readonly PropertyId MainColor = "_Color", MainTexture = "_MainTex";

    /// <summary>Counts the changes to this material.</summary>
    internal int Version { get; private set; }

    /// <summary>Whether the shader knows the value.</summary>
    public bool Has(PropertyId property) => Shader?.Has(property) ?? false;

    public float GetFloat(PropertyId property) => GetVector(property).X;

    public Color GetColor(PropertyId property) => new(GetVector(property));

    public Vector4 GetVector(PropertyId property)
    {
        if (Find(property) is >= 0 and var at)
            return values[at].Numbers;
        return Shader?.PlaceOf(property) is >= 0 and var place ? Shader.Properties[place].Default : default;
    }

    public Matrix4x4 GetMatrix(PropertyId property) =>
        Find(property) is >= 0 and var at ? values[at].Matrix : Matrix4x4.Identity;

    public Texture? GetTexture(PropertyId property) => Find(property) is >= 0 and var at ? values[at].Texture : null;

    public void Set(PropertyId property, float value) => Place(property).Numbers = new(value, 0, 0, 0);

    public void Set(PropertyId property, Vector4 value) => Place(property).Numbers = value;

    public void Set(PropertyId property, Color value) => Place(property).Numbers = value.AsVector;

    public void Set(PropertyId property, in Matrix4x4 value) => Place(property).Matrix = value;

    public void Set(PropertyId property, Texture? value) => Place(property).Texture = value;

    /// <summary>Which part of a texture is laid on: 1 1 is all of it, from its lower left corner.</summary>
    public Vector2 GetScale(PropertyId texture) =>
        Find(texture.Place) is >= 0 and var at ? values[at].Numbers.AsVector2() : Vector2.One;

    public Vector2 GetOffset(PropertyId texture)
    {
        var place = GetVector(texture.Place);
        return new(place.Z, place.W);
    }

    public void SetScale(PropertyId texture, Vector2 scale) =>
        Set(texture.Place, new Vector4(scale, GetOffset(texture).X, GetOffset(texture).Y));

    public void SetOffset(PropertyId texture, Vector2 offset) =>
        Set(texture.Place, new Vector4(GetScale(texture), offset.X, offset.Y));

    /// <summary>Takes over the shader, the queue and all values.</summary>
    public void CopyFrom(Material other)
    {
        Shader = other.Shader;
        queue = other.queue;
        Name = other.Name;
        count = other.count;
        values = other.values.AsSpan(0, count).ToArray();
    }

    // ---- For drawing

    static readonly Shader missing = Shader.Find("Missing")!;

    internal Shader DrawnShader => Shader ? Shader : missing;

    /// <summary>
    /// The same number for materials that look alike, as those of a crowd do although each has its own.
    /// </summary>
    internal int Look
    {
        get
        {
            if (lookVersion == Version)
                return field;
            const int spread = 1_000_003;
            var look = Shader?.Id ?? 0;
            foreach (ref readonly var value in values.AsSpan(0, count))
            {
                look = look * spread + (value.Texture?.Id ?? 0);
                look = look * spread + (int)(Vector4.Dot(value.Numbers, new(101, 103, 107, 109)) * 10);
            }
            lookVersion = Version;
            field = look;
            return look;
        }
    }

    internal bool LooksLike(Material other)
    {
        if (ReferenceEquals(this, other))
            return true;
        if (Look != other.Look || Shader != other.Shader || Queue != other.Queue || count != other.count)
            return false;
        for (var i = 0; i < count; i++)
            if (values[i] != other.values[i])
                return false;
        return true;
    }

    internal Vector4 FindNumbers(ShaderProperty property)
    {
        if (Find(property.Id) is >= 0 and var at)
            return values[at].Numbers;
        return Shared.Find(property.Id) is >= 0 and var shared ? Shared.values[shared].Numbers : property.Default;
    }

    internal Matrix4x4 FindMatrix(ShaderProperty property) =>
        Find(property.Id) is >= 0 and var at ? values[at].Matrix : Shared.GetMatrix(property.Id);

    internal Texture? FindTexture(ShaderProperty property) =>
        GetTexture(property.Id) is { } own && own ? own : Shared.GetTexture(property.Id);

    int Find(PropertyId property)
    {
        for (var i = 0; i < count; i++)
            if (values[i].Id == property.Value)
                return i;
        return -1;
    }

    ref Value Place(PropertyId property)
    {
        Version++;
        var at = Find(property);
        if (at < 0)
        {
            if (count == values.Length)
                Array.Resize(ref values, count + 4);
            at = count++;
            values[at].Id = property.Value;
        }
        return ref values[at];
    }
}
