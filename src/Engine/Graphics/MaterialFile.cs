/*
 * Turns the text of a material into a Material, and lets a content rule try the same on the
 * materials that Content names. Read splits the text at once, but leaves two things for later: the
 * list of textures to fetch, and the call of Make, which finds the shader and then sets its values
 * line by line. The rule goes through Lines and Make too, without the list of needs.
 */
using System.Globalization;
using System.Numerics;
using Engine.Assets.Templates;

namespace Engine.Graphics;

/// <summary>
/// Materials as content writes them: the name of a shader, then a line for each value that differs from the shader's
/// own.
/// <code>
/// TavolenMOK/Effect/Area
/// _Angle 90
/// _TintColor #ff6a4a
/// _MainTex Fx/Shape/Page0
/// </code>
/// </summary>
static class MaterialFile
{
    public const string Ending = ".material";

    public static AssetWork Read(AssetFile file)
    {
        var lines = Lines(file.ReadText()).ToList();
        var textures = lines.Skip(1).Where(line => IsPath(line.Value)).Select(line => (typeof(Texture), line.Value));
        return new(() => Make(file.Path, lines)) { Needs = () => [.. textures] };
    }

    /// <summary>
    /// Lines are numbered before empty ones are dropped, so an error names the line as an editor
    /// counts it. "_Angle 90" is cut at its first space into "_Angle" and "90"; without a space the
    /// value is empty.
    /// </summary>
    static IEnumerable<(int Number, string Name, string Value)> Lines(string text) =>
        from line in text.Split('\n').Select((text, i) => (Text: text.Trim(), Number: i + 1))
        where line.Text != ""
        let blank = line.Text.IndexOf(' ')
        select blank < 0 ? (line.Number, line.Text, "") : (line.Number, line.Text[..blank], line.Text[blank..].Trim());

    /// <summary>
    /// Tells textures by their first letter: "Fx/Shape/Page0" passes, "90", "-1" and "#ff6a4a" do
    /// not.
    /// </summary>
    static bool IsPath(string value) => value.Length > 0 && char.IsAsciiLetter(value[0]);

    static Material Make(string path, List<(int Number, string Name, string Value)> lines)
    {
        var place = new Place(path + Ending, 1);
        var shader = lines is [var first, ..] ? Shader.Find(first.Name) : null;
        if (shader == null)
            throw place.Error("the first line names no shader");
        var made = new Material(shader);
        foreach (var (number, name, value) in lines.Skip(1))
        {
            place = place with { Line = number };
            if (name == "queue")
                made.Queue = (int)ReadNumbers(place, value).X;
            else if (!shader.Has(name))
                throw place.Error($"{shader.Name} has no {name}" +
                    Nearest.Hint(name, shader.Properties.Select(property => property.Id.Name)));
            else if (shader.Properties[shader.PlaceOf(name)] is { IsTexture: true })
                made.Set(name, Content.Load<Texture>(value) ?? throw place.Error($"there is no Texture {value}"));
            else
                made.Set(name, ReadNumbers(place, value));
        }
        return made;
    }

    static Vector4 ReadNumbers(Place place, string value)
    {
        if (TemplateFile.Theme.Colors.TryGetValue(value, out var color) || Color.TryParse(value, out color))
            return color.AsVector;
        try
        {
            var numbers = Values.Numbers(value, 1, 2, 3, 4);
            // Components that are not written stay 0, so "90" becomes (90, 0, 0, 0).
            Vector4 made = default;
            for (var i = 0; i < numbers.Length; i++)
                made[i] = numbers[i];
            return made;
        }
        catch (FormatException e)
        {
            throw place.Error(e.Message);
        }
    }

    [ContentRule]
    static void AllWork(ContentReport report)
    {
        // The try is inside the loop: a broken material is reported and the next still gets its
        // turn, but each file shows only its first mistake.
        foreach (var path in Content.NamesOf(typeof(Material)))
            try
            {
                Make(path, [.. Lines(File.ReadAllText(Content.FindFile(path + Ending)!))]);
            }
            catch (ContentException e)
            {
                report.Add(e);
            }
    }
}
