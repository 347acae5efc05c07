namespace Tests;

/// <summary>A folder of content for one test.</summary>
public sealed class ContentFolder : IDisposable
{
    public string Root { get; } = Directory.CreateTempSubdirectory("content-").FullName;

    public ContentFolder(params ReadOnlySpan<(string Name, string Text)> files)
    {
        foreach (var (name, text) in files)
            Write(name, text);
        Content.Open(Root);
    }

    public void Write(string name, string text)
    {
        var full = Path.Combine(Root, name);
        Directory.CreateDirectory(Path.GetDirectoryName(full)!);
        File.WriteAllText(full, text);
    }

    public void Dispose()
    {
        Content.Open();
        Directory.Delete(Root, recursive: true);
    }
}
