namespace Base;

/// <summary>The file behind an asset, for whoever reads it.</summary>
public sealed record AssetFile(string Path, string FullPath)
{
    public byte[] ReadBytes() => File.ReadAllBytes(FullPath);

    public string ReadText() => File.ReadAllText(FullPath);
}
