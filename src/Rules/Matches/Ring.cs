using System.Collections.Concurrent;
using System.Globalization;
using System.Numerics;
using System.Xml.Linq;
using Rules.Fight;
using Rules.Tables;

namespace Rules.Matches;

/// <summary>
/// The round ground of a live match, read from the layout that the match's row names: for a server, which puts up no stages
/// and still has to know where feet can stand.
/// </summary>
public sealed class Ring
{
    /// <summary>So near to the edge nobody can stand.</summary>
    const float Margin = 1;

    static readonly ConcurrentDictionary<string, Ring> known = [];

    readonly float radius;
    readonly List<Vector3> seats = [];

    Ring(string layout)
    {
        var parts = PartsOf(layout).ToList();
        radius = Numbers(parts.First(part => part.Name == "Hall"), "Size")[0] / 2 - Margin;
        var turn = Numbers(parts.First(part => part.Attribute("tag")?.Value == "StagePrefab"), "turn")[0];
        while (parts.Find(part => part.Attribute("name")?.Value == $"StartPoint{seats.Count + 1}") is { } start)
            seats.Add(new Vector3(Numbers(start, "pos")).Turned(turn));
    }

    /// <summary>Where those who fight begin, in the order of their numbers.</summary>
    public IReadOnlyList<Vector3> Seats => seats;

    public static Ring Of(BattleInfo match) => known.GetOrAdd(match.m_szIngamePrefab, static layout => new(layout));

    /// <summary>The nearest place on which somebody can stand.</summary>
    public Vector3 Hold(Vector3 place) => place.Flat() * Math.Min(radius, (place with { Y = 0 }).Length());

    /// <summary>All parts of a layout, with those of the cells that it uses.</summary>
    static IEnumerable<XElement> PartsOf(string path)
    {
        var file = Content.FindFile(path + ".xml")
            ?? throw new FileNotFoundException($"{path}: the layout of a live match is missing");
        foreach (var part in XElement.Load(file).DescendantsAndSelf())
        {
            yield return part;
            if (part.Attribute("cell") is { Value: var cell })
                foreach (var inside in PartsOf("Cells/" + cell))
                    yield return inside;
        }
    }

    static float[] Numbers(XElement part, string attribute) =>
        [.. part.Attribute(attribute)!.Value
            .Split(' ')
            .Select(number => float.Parse(number, CultureInfo.InvariantCulture))];
}
