using System.Xml;

namespace Engine.Assets.Templates;

/// <summary>An element of a content file that still knows where it was written.</summary>
public sealed class Node(string tag, string file, int line)
{
    public string Tag { get; } = tag;
    public string File { get; } = file;
    public int Line { get; } = line;
    public List<(string Name, string Value)> Attributes { get; init; } = [];
    public List<Node> Children { get; init; } = [];

    public string? this[string name]
    {
        get
        {
            foreach (var (key, value) in Attributes)
                if (key == name)
                    return value;
            return null;
        }
    }

    /// <summary>Sets an attribute, in its old place if it was there.</summary>
    public void Set(string name, string value)
    {
        var at = Attributes.FindIndex(a => a.Name == name);
        if (at < 0)
            Attributes.Add((name, value));
        else
            Attributes[at] = (name, value);
    }

    public ContentException Error(string message) => new($"{File}:{Line}", message);

    /// <summary>Reads a file. <paramref name="shownAs"/> is the name that errors give.</summary>
    public static Node Read(string fullPath, string shownAs)
    {
        try
        {
            using var reader = XmlReader.Create(fullPath, new()
            {
                DtdProcessing = DtdProcessing.Prohibit,
                IgnoreComments = true,
                IgnoreWhitespace = true,
                IgnoreProcessingInstructions = true,
            });
            reader.MoveToContent();
            return ReadElement(reader, shownAs);
        }
        catch (XmlException e)
        {
            throw new ContentException($"{shownAs}:{e.LineNumber}", e.Message);
        }
    }

    static Node ReadElement(XmlReader reader, string file)
    {
        var node = new Node(reader.LocalName, file, ((IXmlLineInfo)reader).LineNumber);
        var isEmpty = reader.IsEmptyElement;
        while (reader.MoveToNextAttribute())
            node.Attributes.Add((reader.Name, reader.Value));
        if (isEmpty)
            return node;
        while (reader.Read() && reader.NodeType != XmlNodeType.EndElement)
        {
            if (reader.NodeType != XmlNodeType.Element)
                throw new ContentException($"{file}:{((IXmlLineInfo)reader).LineNumber}", $"text has no place here: \"{reader.Value.Trim()}\"");
            node.Children.Add(ReadElement(reader, file));
        }
        return node;
    }
}
