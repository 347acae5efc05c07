/*
 * Turns the placement attributes of an element into values of its transform. Two tables map an
 * attribute's name to an action that parses the text and sets the result: rects holds those for a
 * RectTransform, any those for every transform. Apply picks the action, and its false tells
 * TemplateBuilder that the name is not about placement. The edge words go through Strip, center
 * and at through Keep; both set anchors, pivot, size and position together, so they overwrite what
 * earlier attributes of the element set there.
 */
using System.Numerics;
using Engine.Core;
using Engine.UI;

namespace Engine.Assets.Templates;

/// <summary>The attributes that say where an element stands.</summary>
static class Placement
{
    // "tl 20 10 120 40": the corner or edge of the parent that the rectangle keeps to.
    static readonly Dictionary<string, Vector2> corners = new()
    {
        ["tl"] = new(0, 1),
        ["t"] = new(0.5f, 1),
        ["tr"] = new(1, 1),
        ["l"] = new(0, 0.5f),
        ["c"] = new(0.5f),
        ["r"] = new(1, 0.5f),
        ["bl"] = new(0, 0),
        ["b"] = new(0.5f, 0),
        ["br"] = new(1, 0),
    };

    static readonly Dictionary<string, Action<RectTransform, string>> rects = new()
    {
        ["fill"] = (rect, text) =>
        {
            // One number serves all four sides, since n[^1] is then n[0]. Two numbers alternate:
            // "10 20" becomes Fill(10, 20, 10, 20).
            var n = Values.Numbers(text, 1, 2, 4);
            if (n.Length == 4)
                rect.Fill(n[0], n[1], n[2], n[3]);
            else
                rect.Fill(n[0], n[^1], n[0], n[^1]);
        },
        ["top"] = (rect, text) => Strip(rect, text, new(0, 1), new(1, 1)),
        ["bottom"] = (rect, text) => Strip(rect, text, new(0, 0), new(1, 0)),
        ["left"] = (rect, text) => Strip(rect, text, new(0, 0), new(0, 1)),
        ["right"] = (rect, text) => Strip(rect, text, new(1, 0), new(1, 1)),
        ["center"] = (rect, text) => Keep(rect, new(0.5f), default, Pair(text)),
        ["at"] = (rect, text) =>
        {
            var blank = text.IndexOf(' ');
            var word = blank < 0 ? text : text[..blank];
            // The exception carries no place. Problems.Try, around the call from TemplateBuilder,
            // adds the setting's name and place.
            if (!corners.TryGetValue(word, out var corner))
                throw new FormatException($"\"{word}\" is none of {string.Join(" ", corners.Keys)}");
            var n = Values.Numbers(text[word.Length..], 4);
            // Distances count inwards from the edge; in the middle, to the right and up.
            var inwards = new Vector2(corner.X == 1 ? -1 : 1, corner.Y == 1 ? -1 : 1);
            // "tr 20 10 120 40" has the corner (1, 1), so the position becomes (-20, -10) and the
            // size (120, 40).
            Keep(rect, corner, new Vector2(n[0], n[1]) * inwards, new(n[2], n[3]));
        },
        ["anchorMin"] = (rect, text) => rect.AnchorMin = Pair(text),
        ["anchorMax"] = (rect, text) => rect.AnchorMax = Pair(text),
        ["pivot"] = (rect, text) => rect.Pivot = Pair(text),
        ["position"] = (rect, text) => rect.AnchoredPosition = Pair(text),
        ["size"] = (rect, text) => rect.SizeDelta = Pair(text),
    };

    /// <summary>
    /// A single number for turn is the angle about Y alone; for scale it goes to all three axes.
    /// </summary>
    static readonly Dictionary<string, Action<Transform, string>> any = new()
    {
        ["pos"] = (at, text) => at.LocalPosition = (Vector3)Values.Read(typeof(Vector3), text, Theme.None)!,
        ["turn"] = (at, text) =>
            at.LocalAngles = Values.Numbers(text, 1, 3) switch { [var yaw] => new(0, yaw, 0), var n => new(n) },
        ["scale"] = (at, text) =>
            at.LocalScale = Values.Numbers(text, 1, 3) switch { [var all] => new(all), var n => new(n) },
    };

    public static IEnumerable<string> Words => [.. rects.Keys, .. any.Keys];

    /// <summary>Whether an element with these attributes is one of the UI.</summary>
    public static bool NeedsRect(Node node) =>
        node.Settings.Exists(s => rects.ContainsKey(s.Name) && s.Name is not ("size" or "position"));

    /// <summary>Sets the place if the attribute is about it.</summary>
    public static bool Apply(Transform transform, string name, string value)
    {
        // On a plain Transform a name from rects falls through to any, which has none of them, so
        // the answer is false.
        if (transform is RectTransform rect && rects.TryGetValue(name, out var placeRect))
            placeRect(rect, value);
        else if (any.TryGetValue(name, out var place))
            place(transform, value);
        else
            return false;
        return true;
    }

    /// <summary>
    /// Reads with Theme.None, so the theme of the tree plays no part in these values.
    /// </summary>
    static Vector2 Pair(string text) => (Vector2)Values.Read(typeof(Vector2), text, Theme.None)!;

    /// <summary>Along one edge: how deep, and the distance from the neighbouring edges and from this one.</summary>
    static void Strip(RectTransform rect, string text, Vector2 min, Vector2 max)
    {
        var n = Values.Numbers(text, 1, 2, 3);
        var depth = n[0];
        var side = n.Length > 1 ? n[1] : 0;
        var gap = n.Length > 2 ? n[2] : 0;
        rect.AnchorMin = min;
        rect.AnchorMax = max;
        rect.Pivot = (min + max) / 2;
        // "40 10 5" at the top: the pivot is (0.5, 1), across (1, 0) and inwards (0, -1). That
        // gives a size delta of (-20, 40), 10 off at both ends and 40 deep, and a position of (0,
        // -5).
        var across = max - min; // 1 along the edge, 0 away from it
        var inwards = Vector2.One - 2 * rect.Pivot;
        rect.SizeDelta = across * -2 * side + (Vector2.One - across) * depth;
        rect.AnchoredPosition = inwards * gap;
    }

    static void Keep(RectTransform rect, Vector2 corner, Vector2 position, Vector2 size)
    {
        // Anchors and pivot share one point, so position is measured from the parent's corner to
        // the same corner of the rectangle.
        rect.AnchorMin = rect.AnchorMax = rect.Pivot = corner;
        rect.SizeDelta = size;
        rect.AnchoredPosition = position;
    }
}
