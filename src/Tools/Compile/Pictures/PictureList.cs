/*
 * Makes the pictures that a list in XML describes, in the order of the list. Draw walks the
 * elements under the root once: Colors are only remembered, while Picture and Portrait yield
 * pictures. The local functions share the folder, the colour sets and the drawings of that walk,
 * so a colour set has to stand above what uses it. Mistakes are thrown with the line of their
 * element, for the caller to collect.
 */
using System.Globalization;
using System.Numerics;
using System.Xml;
using System.Xml.Linq;

namespace Tools.Compile.Pictures;

/// <summary>
/// Pictures that are put together from drawings, in colours of their own:
/// <code>
/// &lt;Pictures&gt;
///   &lt;Colors name="Iron" light="#dfe7f5" main="#9aa7c2"/&gt;
///   &lt;Picture name="Sword_{colors}" layers="Parts/Glow, Parts/Sword" colors="Iron, Gold"/&gt;
/// &lt;/Pictures&gt;
/// </code>
/// makes Sword_Iron and Sword_Gold beside the list. Other attributes of a picture are colours too, and come first.
/// A <c>Portrait</c> shows a model, on a drawing if it names <c>layers</c>; each <c>With</c> in it adds another one. With
/// <c>dyes</c>, there is one for each of them, in the place of {dye} in the name.
/// </summary>
static class PictureList
{
    public const string Ending = ".pictures";

    /// <summary>
    /// Runs only as the caller goes through the result, so mistakes, even those of parsing, are
    /// thrown there and not at the call.
    /// </summary>
    public static IEnumerable<Picture> Draw(Piece piece, string source, Dictionary<string, string> theme)
    {
        var folder = Path.GetDirectoryName(source)!;
        var sets = new Dictionary<string, XElement>();
        var drawings = new Dictionary<string, Drawing>();
        foreach (var element in Parse(piece, source).Elements())
        {
            var place = new Place(source, ((IXmlLineInfo)element).LineNumber);
            if (element.Name == "Colors")
                sets[Get(element, "name", place)] = element;
            else if (element.Name == "Picture")
                foreach (var picture in DrawAll(element, place))
                    yield return picture;
            else if (element.Name == "Portrait")
                foreach (var dye in Split((string?)element.Attribute("dyes") ?? "").DefaultIfEmpty(""))
                    yield return Paint(element, dye, place);
            else
                throw place.Error($"a list of pictures holds Colors, Picture and Portrait, not {element.Name}");
        }

        IEnumerable<Picture> DrawAll(XElement element, Place place)
        {
            var name = Get(element, "name", place);
            var layers = Layers(element, place);
            var wanted = Split((string?)element.Attribute("colors") ?? "");
            if (wanted.Length > 1 && !name.Contains("{colors}", StringComparison.Ordinal))
                throw place.Error("the name needs {colors}, or all of them would be called the same");
            foreach (var set in wanted.DefaultIfEmpty(""))
            {
                // A new copy for each set, or colours of Iron would remain in Gold where Gold
                // doesn't give its own.
                var colors = new Dictionary<string, string>(theme);
                if (set != "")
                    Add(colors, SetOf(set, place), theme);
                // Added after the set, so it wins: with main="#9aa7c2" in Iron and main="#ffffff"
                // here, main is white.
                Add(colors, element, theme);
                yield return Picture.Draw(Path.Combine(folder, name.Replace("{colors}", set)), layers, colors);
            }
        }

        // Makes one portrait; dye is "" when the element names none. Here colors is the name of
        // one set and isn't split at commas.
        Picture Paint(XElement element, string dye, Place place)
        {
            var path = Path.Combine(folder, Get(element, "name", place).Replace("{dye}", dye));
            var colors = new Dictionary<string, string>(theme);
            if ((string?)element.Attribute("colors") is { } set)
                Add(colors, SetOf(set, place), theme);
            var picture = element.Attribute("layers") == null
                ? Picture.Empty(path, new(Number("width", 96), Number("tall", 96)))
                : Picture.Draw(path, Layers(element, place), colors);
            // The portrait's own model comes first. Portrait.Paint clears its depths each time, so
            // a later With covers the earlier ones, however near those are.
            foreach (var shown in element.Elements("With").Prepend(element))
                PaintModel(shown);
            return picture;

            void PaintModel(XElement shown)
            {
                var name = Get(shown, "model", place);
                var source = piece.LoadModel(name) ?? throw place.Error($"there is no model {name}");
                using var model = new Model(piece, source, place)
                {
                    Wears = Split((string?)shown.Attribute("wear") ?? ""),
                    Dye = dye,
                    Only = Split((string?)shown.Attribute("only") ?? ""),
                };
                model.Pose((string?)shown.Attribute("clip") ?? "", Number("second", 0, shown));
                var at = (string?)shown.Attribute("at") is { } point
                    ? model.Find(point) ?? throw place.Error($"the model has no {point}")
                    : model.Bounds.Center;
                var turn = Number("turn", 25, shown);
                // Portrait.Paint turns the world by turn about this axis, so the offset is turned
                // back first to stay level with the picture. With turn 90, right 1 becomes (0, 0,
                // 1) here and (1, 0, 0) again there. It moves the point looked at, so a positive
                // up brings the model down.
                var aside = Vector3.Transform(new(Number("right", 0, shown), Number("up", 0, shown), 0),
                    Quaternion.CreateFromAxisAngle(Vector3.UnitY, -turn * MathF.PI / 180));
                // A With that has no height takes the portrait's, and 1 if that has none either.
                Portrait.Paint(picture.Bitmap, model, at + aside, turn, Number("lean", 0, shown),
                    Number("height", Number("height", 1), shown), element.Attribute("layers") != null);
            }

            float Number(string name, float usual, XElement? shown = null)
            {
                if ((shown ?? element).Attribute(name) is not { } attribute)
                    return usual;
                return float.TryParse(attribute.Value, CultureInfo.InvariantCulture, out var value)
                    ? value
                    : throw place.Error($"{name} takes a number, not \"{attribute.Value}\"");
            }
        }

        XElement SetOf(string name, Place place) =>
            sets.GetValueOrDefault(name) ?? throw place.Error($"there are no colours {name}{Nearest.Hint(name, sets.Keys)}");

        Drawing[] Layers(XElement element, Place place) =>
            [.. Split(Get(element, "layers", place)).Select(l => Find(l, place))];

        Drawing Find(string layer, Place place)
        {
            // Begins at the list's folder and resolves "..", so that one drawing has one key: in
            // UI/Icons, ../Parts/Glow becomes UI/Parts/Glow.svg.
            var path = Path.GetRelativePath(".", Path.Combine(folder, layer + ".svg"));
            if (drawings.TryGetValue(path, out var drawing))
                return drawing;
            // Has notes the path as an input even if nothing is there, so adding the drawing
            // compiles the piece again.
            if (!piece.Has(path))
                throw place.Error($"there is no drawing {path}");
            return drawings[path] = new(piece, path);
        }
    }

    /// <summary>
    /// Puts an element's attributes over the colours so far. A value that names a colour of the
    /// theme is replaced, any other stays: if the theme has Gold as #e0b040, main="Gold" gives
    /// #e0b040, while main="#9aa7c2" is kept.
    /// </summary>
    static void Add(Dictionary<string, string> colors, XElement element, Dictionary<string, string> theme)
    {
        foreach (var attribute in element.Attributes())
            if (attribute.Name.LocalName is not ("name" or "layers" or "colors"))
                colors[attribute.Name.LocalName] = theme.GetValueOrDefault(attribute.Value, attribute.Value);
    }

    static XElement Parse(Piece piece, string source)
    {
        try
        {
            // Draw takes its places from this line info; without it, the line numbers would be 0.
            return XDocument.Load(new MemoryStream(piece.Read(source)), LoadOptions.SetLineInfo).Root!;
        }
        catch (XmlException e)
        {
            throw new Place(source, e.LineNumber).Error(e.Message);
        }
    }

    static string Get(XElement element, string name, Place place) =>
        (string?)element.Attribute(name) ?? throw place.Error($"{element.Name} needs {name}=\"…\"");

    /// <summary>
    /// "Iron, , Gold" gives Iron and Gold, and "" an empty array, which DefaultIfEmpty turns into
    /// one round with "".
    /// </summary>
    static string[] Split(string list) =>
        list.Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);
}
