using System.Text;
using Engine.Assets;

namespace Engine.Graphics;

/// <summary>
/// How a surface is drawn. Its name is the path of its text, Shader/NAME.glsl, among the content or in the engine.
/// Without a window it still knows what values it has.
/// </summary>
public sealed class Shader : Asset
{
    public const string Folder = "Shader/";
    public const string Ending = ".glsl";

    public const int FirstOpaque = 2000;

    /// <summary>
    /// From here on what is drawn shows what is behind it, and so comes last: by queue, then the farthest first.
    /// </summary>
    public const int FirstBlended = 3000;

    static readonly Dictionary<string, Shader> own = [];

    readonly ShaderText text;
    readonly Dictionary<int, int> places = [];
    readonly string also, hidden;
    readonly Dictionary<(ShadowKind, ulong Lacking), MaterialProgram> programs = [];

    Shader(string name, string source)
    {
        Name = name;
        text = new(Folder + name, source, FindText);
        foreach (var property in text.Properties)
            places[property.Id.Value] = places.Count;
        Blend = Blending.Find(Mark("blend"));
        Queue = Blend == Blending.None ? FirstOpaque : FirstBlended;
        if (int.TryParse(Mark("queue"), out var queue))
            Queue = queue;
        Cull = Mark("cull");
        Belongs = Mark("belongs");
        ReadsDepth = Mark("depth") != "none";
        WritesDepth = Mark("depth") is not ("none" or "off");
        also = Mark("also");
        hidden = Mark("hidden");

        string Mark(string mark) => text.Marks.GetValueOrDefault(mark, "");
    }

    /// <summary>The values that it declares.</summary>
    public IReadOnlyList<ShaderProperty> Properties => text.Properties;

    /// <summary>The place in the order of drawing that materials have if they don't choose one.</summary>
    public int Queue { get; }

    public bool Has(PropertyId property) => places.ContainsKey(property.Value);

    /// <summary>The shader of that name, or none.</summary>
    public static Shader? Find(string name)
    {
        if (Content.Exists<Shader>(Folder + name))
            return Content.Load<Shader>(Folder + name);
        if (!own.TryGetValue(name, out var found) && ReadOwn(name) is { } source)
            own[name] = found = new(name, source);
        return found;
    }

    internal Blending Blend { get; }
    internal string Cull { get; }
    internal bool ReadsDepth { get; }
    internal bool WritesDepth { get; }

    /// <summary>"sky" or "air" for shaders that can't draw bodies.</summary>
    internal string Belongs { get; }

    /// <summary>Another shader that draws the same once more, with the same values.</summary>
    internal Shader? Also
    {
        get
        {
            if (also != "" && !field)
                field = Find(also);
            return field;
        }
    }

    /// <summary>
    /// Another shader that draws the same beforehand, over all that is there by then. What then covers it leaves it to
    /// be seen only where others stand before it; so it is for shaders with a late place in the order.
    /// </summary>
    internal Shader? Hidden
    {
        get
        {
            if (hidden != "" && !field)
                field = Find(hidden);
            return field;
        }
    }

    /// <summary>
    /// The program for a kind of shadows and a material. There is one for each choice of textures that materials lack:
    /// nothing is spent on what is not there.
    /// </summary>
    internal MaterialProgram ProgramFor(ShadowKind shadows, Material? material = null)
    {
        var lacking = 0ul; // a bit for each property
        for (var i = 0; material is not null && i < text.Properties.Count; i++)
            if (text.Properties[i].IsTexture && material.FindTexture(text.Properties[i]) is not { Handle: > 0 })
                lacking |= 1ul << i;
        if (!programs.TryGetValue((shadows, lacking), out var program) || !program.IsValid)
            programs[(shadows, lacking)] = program = new(this, shadows, text.Without(lacking));
        return program;
    }

    /// <summary>The place of a declared value in <see cref="Properties"/>, -1 for others.</summary>
    internal int PlaceOf(PropertyId property) => places.GetValueOrDefault(property.Value, -1);

    internal static Func<Shader> Read(AssetFile file)
    {
        var made = new Shader(file.Path[Folder.Length..], file.ReadText());
        return () => made;
    }

    static string? FindText(string name) =>
        Content.FindFile(Folder + name + Ending) is { } file ? File.ReadAllText(file) : ReadOwn(name);

    static string? ReadOwn(string name)
    {
        using var stream = typeof(Shader).Assembly.GetManifestResourceStream(name + Ending);
        if (stream == null)
            return null;
        using var reader = new StreamReader(stream, Encoding.UTF8);
        return reader.ReadToEnd();
    }
}
