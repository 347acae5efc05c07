using System.Xml;

namespace Engine.Assets.Templates;

/// <summary>An element of a content file that still knows where it was written.</summary>
public sealed class Node(string tag, Place place)
{
    public string Tag { get; } = tag;
    public Place Place { get; } = place;

    /// <summary>Where the element was asked for: for that of a cell, the Use.</summary>
    public Place UsedAt { get; init; } = place;

    public List<Setting> Settings { get; init; } = [];
    public List<Node> Children { get; init; } = [];

    public string? this[string name] => Find(name)?.Value;

    public Setting? Find(string name)
    {
        foreach (var setting in Settings)
            if (setting.Name == name)
                return setting;
        return null;
    }

    /// <summary>Adds a setting, or puts it in the place of the one with its name.</summary>
    public void Set(Setting setting)
    {
        var at = Settings.FindIndex(s => s.Name == setting.Name);
        if (at < 0)
            Settings.Add(setting);
        else
            Settings[at] = setting;
    }

    public ContentException Error(string message) => Place.Error(message);

    /// <summary>Reads a file. <paramref name="shownAs"/> is the name that errors give.</summary>
    public static Node Read(string fullPath, string shownAs)
    {
        using var reader = XmlReader.Create(fullPath, new()
        {
            DtdProcessing = DtdProcessing.Prohibit,
            IgnoreComments = true,
            IgnoreWhitespace = true,
            IgnoreProcessingInstructions = true,
        });
        try
        {
            reader.MoveToContent();
            var root = ReadElement(reader, shownAs);
            while (reader.Read()) { } // finds what stands behind the end
            return root;
        }
        catch (XmlException e)
        {
            // The reader repeats the place at the end of its sentence.
            var end = e.Message.LastIndexOf(" Line ", StringComparison.Ordinal);
            throw new Place(shownAs, e.LineNumber).Error(end < 0 ? e.Message : e.Message[..end].TrimEnd('.'));
        }
    }

    static Node ReadElement(XmlReader reader, string file)
    {
        var node = new Node(reader.LocalName, PlaceOf(reader, file));
        var isEmpty = reader.IsEmptyElement;
        while (reader.MoveToNextAttribute())
            node.Settings.Add(new(reader.Name, reader.Value, PlaceOf(reader, file)));
        if (isEmpty)
            return node;
        while (reader.Read() && reader.NodeType != XmlNodeType.EndElement)
        {
            if (reader.NodeType != XmlNodeType.Element)
                throw PlaceOf(reader, file).Error($"text has no place here: \"{reader.Value.Trim()}\"");
            node.Children.Add(ReadElement(reader, file));
        }
        return node;
    }

    static Place PlaceOf(XmlReader reader, string file) => new(file, ((IXmlLineInfo)reader).LineNumber);
}
