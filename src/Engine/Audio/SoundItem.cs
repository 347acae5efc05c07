namespace Engine.Audio;

/// <summary>
/// Something to be heard, by the name that the game uses. It may have several takes and changes between them.
/// </summary>
public sealed class SoundItem
{
    readonly (string Path, AssetRequest<Sound>? Reading)[] takes;
    int last;

    internal SoundItem(string id, SoundCategory category, IEnumerable<string> paths)
    {
        Id = id;
        Category = category;
        takes = [.. paths.Select(path => (path, (AssetRequest<Sound>?)null))];
    }

    public string Id { get; }

    internal SoundCategory Category { get; }

    /// <summary>How long the first take is, in seconds.</summary>
    public float Length => Take(0)?.Length ?? 0;

    /// <summary>Whether it has several takes: it is heard so often that it must not sound the same each time.</summary>
    internal bool HasTakes => takes.Length > 1;

    /// <summary>
    /// Begins to read it beside the game, if nobody has yet. True when all of it is there, or missing.
    /// </summary>
    internal bool Read()
    {
        var isThere = true;
        foreach (ref var take in takes.AsSpan())
            isThere &= (take.Reading ??= Content.Request<Sound>(take.Path)).IsDone;
        return isThere;
    }

    /// <summary>The take to be heard next, never the same twice in a row; null if it can't be read.</summary>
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
