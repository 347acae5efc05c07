using Engine.Core;

namespace Engine.Assets;

/// <summary>A picture, sound, material or settings record that was read from a file.</summary>
public abstract class Asset : EngineObject
{
    /// <summary>The path it was asked for by; "" if it was made by code.</summary>
    public string Path { get; internal set; } = "";

    public override string Name { get; set; } = "";

    private protected override void NoteOrigin(string path)
    {
        Path = path;
        if (Name == "")
            Name = System.IO.Path.GetFileName(path);
    }
}
