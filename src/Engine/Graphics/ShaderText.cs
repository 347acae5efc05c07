using System.Globalization;
using System.Numerics;
using System.Text;
using System.Text.RegularExpressions;

namespace Engine.Graphics;

/// <summary>
/// The text of a shader with what it includes, and what it declares: values (uniforms that begin with an underscore)
/// and how it is drawn (#pragma lines).
/// </summary>
sealed partial class ShaderText
{
    readonly HashSet<string> included = [];

    public ShaderText(string file, string text, Func<string, string?> find)
    {
        Text = Include(file, text, find);
        foreach (Match match in Uniform().Matches(Text))
            if (!Properties.Exists(p => p.Id == match.Groups["name"].Value))
                Properties.Add(new(match.Groups["name"].Value, match.Groups["type"].Value, ReadDefault(match)));
        foreach (Match match in Pragma().Matches(Text))
            Marks[match.Groups["name"].Value] = match.Groups["value"].Value.Trim();
    }

    public string Text { get; }

    public List<ShaderProperty> Properties { get; } = [];

    /// <summary>What the last #pragma of each name says.</summary>
    public Dictionary<string, string> Marks { get; } = [];

    /// <summary>The text with plain colours where it reads some of its textures.</summary>
    /// <param name="textures">A bit for each of the <see cref="Properties"/>.</param>
    public string Without(ulong textures)
    {
        var text = new StringBuilder("vec4 plain(vec4 color, vec2 at) { return color; }\n").Append(Text);
        for (var i = 0; i < Properties.Count; i++)
        {
            if ((textures >> i & 1) == 0)
                continue;
            var color = Properties[i].Default;
            text.Replace($"texture({Properties[i].Id.Name},", string.Create(CultureInfo.InvariantCulture,
                $"plain(vec4({color.X}, {color.Y}, {color.Z}, {color.W}),"));
        }
        return text.ToString();
    }

    /// <summary>A text with those that it includes in the place of the lines that say so, each once.</summary>
    string Include(string file, string text, Func<string, string?> find)
    {
        var made = new StringBuilder();
        var number = 0;
        foreach (var line in text.Split('\n'))
        {
            number++;
            if (IncludeLine().Match(line) is not { Success: true } match)
            {
                made.Append(line).Append('\n');
                continue;
            }
            var name = match.Groups[1].Value;
            if (!included.Add(name))
                continue;
            var other = find(name) ?? throw new Place(file + ".glsl", number).Error($"there is no shader text {name}");
            made.Append(Include(name, other, find));
        }
        return made.ToString();
    }

    static Vector4 ReadDefault(Match match)
    {
        if (match.Groups["type"].Value == "sampler2D")
            return match.Groups["note"].Value.Trim() switch
            {
                "black" => new(0, 0, 0, 1),
                "clear" => Vector4.Zero,
                "grey" => new(0.5f, 0.5f, 0.5f, 1),
                _ => Vector4.One,
            };
        var numbers = Number().Matches(match.Groups["value"].Value);
        Vector4 value = default;
        for (var i = 0; i < 4 && numbers.Count > 0; i++)
            value[i] = float.Parse(numbers[Math.Min(i, numbers.Count - 1)].Value, CultureInfo.InvariantCulture);
        return value;
    }

    [GeneratedRegex(@"^\s*uniform\s+(?<type>float|int|vec2|vec3|vec4|mat4|sampler2D)\s+(?<name>_\w+)\s*" +
        @"(=\s*(?<value>[^;]*))?;[ \t]*(//(?<note>.*))?", RegexOptions.Multiline)]
    private static partial Regex Uniform();

    [GeneratedRegex(@"^\s*#pragma\s+(?<name>\w+)(?<value>.*)$", RegexOptions.Multiline)]
    private static partial Regex Pragma();

    [GeneratedRegex(@"^\s*#include\s+""([^""]+)""")]
    private static partial Regex IncludeLine();

    [GeneratedRegex(@"(?<![\w.])-?\d*\.?\d+(?![\w.])")]
    private static partial Regex Number();
}
