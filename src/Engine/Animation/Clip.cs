using Engine.Assets;
using Engine.Graphics;

namespace Engine.Animation;

/// <summary>
/// A motion that a player shows on the objects below it: a skeleton's, a screen's, an effect's. Read from the text form
/// that people write, from the compiled form of body motions, or from the first animation of a model file.
/// </summary>
public sealed class Clip : Asset
{
    public Clip(string name, float length, bool loops, IReadOnlyList<Track> tracks)
    {
        Name = name;
        Length = length;
        Loops = loops;
        Tracks = [.. tracks];
    }

    /// <summary>How long it plays, in seconds, never 0.</summary>
    public float Length { get; }

    /// <summary>How it plays unless the player is told otherwise.</summary>
    public bool Loops { get; }

    public Track[] Tracks { get; }

    /// <summary>The paths of the sprites that its tracks show by number.</summary>
    public string[] Sprites { get; init; } = [];

    internal Sprite?[] Pictures => field ??= Array.ConvertAll(Sprites, Content.Load<Sprite>);
}
