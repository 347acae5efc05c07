namespace Engine.Audio;

/// <summary>Something to be heard, by the name that the game uses. It may have several takes and changes between them.</summary>
public sealed class SoundItem
{
    readonly (string Path, AssetRequest<Sound>? Reading)[] takes;
    int last;

    internal SoundItem(string id, SoundCategory category, IEnumerable<string> paths) =>
        (Id, Category, takes) = (id, category, [.. paths.Select(path => (path, (AssetRequest<Sound>?)null))]);

    public string Id { get; }

    internal SoundCategory Category { get; }

    /// <summary>In seconds, of the first take.</summary>
    public float Length => Take(0)?.Length ?? 0;

    /// <summary>It is heard so often that it must not sound the same each time.</summary>
    internal bool HasTakes => takes.Length > 1;

    /// <summary>Begins to read it beside the game, if nobody has yet. True when all of it is there, or missing.</summary>
    internal bool Read()
    {
        var isThere = true;
        foreach (ref var take in takes.AsSpan())
            isThere &= (take.Reading ??= Content.Request<Sound>(take.Path)).IsDone;
        return isThere;
    }

    /// <summary>Never the same take twice in a row.</summary>
    internal Sound? Next(Random chance)
    {
        if (takes.Length > 1)
            last = (last + 1 + chance.Next(takes.Length - 1)) % takes.Length;
        return Take(last);
    }

    // Who can't wait for it has it read at once.
    Sound? Take(int index) =>
        takes[index].Reading is { IsDone: true } there ? there.Asset : Content.Load<Sound>(takes[index].Path);
}
