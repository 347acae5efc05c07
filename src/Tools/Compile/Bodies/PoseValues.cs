using System.Numerics;
using Engine.Assets.Templates;

namespace Tools.Compile.Bodies;

/// <summary>What a pose says: values by name, as its element was written.</summary>
sealed class PoseValues
{
    readonly Dictionary<string, (Vector3 Value, Place Place)> values = [];

    public IEnumerable<string> Names => values.Keys;

    public Vector3 this[string name] => values.GetValueOrDefault(name).Value;

    public Place PlaceOf(string name) => values[name].Place;

    /// <summary>Takes over what an element says, but for the attributes that mean something else there.</summary>
    public void Read(Node node, params ReadOnlySpan<string> others)
    {
        var sheet = new Sheet(node);
        foreach (var setting in node.Settings)
            if (!others.Contains(setting.Name))
                values[setting.Name] = (sheet.Read(setting.Name, Numbers, default), setting.Place);

        static Vector3 Numbers(string text) => Values.Numbers(text, 1, 2, 3) switch
        {
            [var x] => new(x, 0, 0),
            [var x, var y] => new(x, y, 0),
            var n => new(n),
        };
    }

    public PoseValues Copy()
    {
        var copy = new PoseValues();
        foreach (var (name, value) in values)
            copy.values[name] = value;
        return copy;
    }

    /// <summary>The same pose seen in a mirror: right is left, and turns go the other way.</summary>
    public PoseValues Mirrored()
    {
        var copy = new PoseValues();
        foreach (var (name, (value, place)) in values)
        {
            var other = name[^1] switch { 'R' => name[..^1] + 'L', 'L' => name[..^1] + 'R', _ => name };
            var turned = name switch
            {
                // What belongs to a side counts from the middle outwards and stays as it is.
                _ when other != name => value,
                "hold" or "loose" => value,
                "body" => value with { X = -value.X },
                _ => value with { Y = -value.Y, Z = -value.Z },
            };
            copy.values[other] = (turned, place);
        }
        return copy;
    }
}
