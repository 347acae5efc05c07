namespace Base;

/// <summary>One way to read a kind of asset: the ending of its files, and a reader that any thread can run.</summary>
sealed record AssetKind(string Ending, Func<AssetFile, AssetWork> Read);

/// <summary>The part of reading an asset that is left for the main thread.</summary>
sealed class AssetWork(Func<object> finish)
{
    public Func<object> Finish => finish;

    /// <summary>Other assets that the last step will ask for; they can be read beforehand.</summary>
    public Func<IReadOnlyCollection<(Type Kind, string Path)>> Needs { get; init; } = static () => [];
}
