/*
 * Reads attributes of one element and turns them into numbers, flags, vectors and colours. Each
 * reader goes through Text, which notes the name in known, and End then refuses any attribute that
 * is not noted. So End has to come after all the reading.
 */
using System.Numerics;
using Engine.Assets.Templates;
using Engine.Graphics;

namespace Tools.Compile.Bodies;

/// <summary>Reads the attributes of an element; what nobody has asked for is a mistake.</summary>
sealed class Sheet(Node node)
{
    /// <summary>
    /// Names asked for, whether or not the element has them; End also draws its hints from these.
    /// </summary>
    readonly HashSet<string> known = [];

    public Node Node => node;

    public string? Text(string name)
    {
        known.Add(name);
        return node[name];
    }

    public string Needed(string name) => Text(name) ?? throw node.Error($"{node.Tag} needs {name}=\"…\"");

    /// <summary>
    /// The fallback is used only if the attribute is missing; text that is no number is an error.
    /// </summary>
    public float Number(string name, float otherwise = 0) => Read(name, text => Values.Numbers(text, 1)[0], otherwise);

    public bool Flag(string name, bool otherwise = false) =>
        Read(name, text => (bool)Values.Read(typeof(bool), text, Theme.None)!, otherwise);

    /// <summary>Three numbers; a single one stands for all of them.</summary>
    public Vector3 Vector(string name, Vector3 otherwise = default) =>
        Read(name, text => Values.Numbers(text, 1, 3) is [var all] ? new(all) : new(Values.Numbers(text, 3)), otherwise);

    /// <summary>Groups of numbers with commas between them.</summary>
    public float[][] Rows(string name, params int[] counts) =>
        Read(name, text => Array.ConvertAll(Values.Split(text), row => Values.Numbers(row, counts)), []);

    /// <summary>
    /// Spaces and commas both part names, in any number. A missing attribute gives an empty array,
    /// not null.
    /// </summary>
    public string[] Names(string name) => Text(name)?.Split([' ', ','], StringSplitOptions.RemoveEmptyEntries) ?? [];

    /// <summary>
    /// The palette goes first, so its names win over colours known elsewhere.
    /// </summary>
    public Color Color(string name, IReadOnlyDictionary<string, Color> palette, Color otherwise) =>
        Read(name, text => palette.TryGetValue(text, out var own)
            ? own
            : (Color)Values.Read(typeof(Color), text, TemplateFile.Theme)!, otherwise);

    public T Read<T>(string name, Func<string, T> read, T otherwise)
    {
        if (Text(name) is not { } text)
            return otherwise;
        try
        {
            return read(text);
        }
        catch (FormatException e)
        {
            // A FormatException becomes an error at the attribute's own place. Find cannot fail
            // here, since Text has just returned its value.
            throw node.Find(name)!.Place.Error($"{name}: {e.Message}");
        }
    }

    /// <summary>Everything that the element can have was asked for.</summary>
    public void End(params IEnumerable<string> others)
    {
        known.UnionWith(others);
        foreach (var setting in node.Settings)
            if (!known.Contains(setting.Name))
                throw setting.Place.Error($"{node.Tag} has no {setting.Name}{Nearest.Hint(setting.Name, known)}");
    }
}
