namespace Base;

/// <summary>
/// What an asset can tell of itself, and may want to know of its way here. Plain texts and bytes do without.
/// </summary>
interface IAsset
{
    /// <summary>Somebody has destroyed it: who asks next gets it anew.</summary>
    bool IsGone { get; }

    /// <summary>It was read from the file of that path.</summary>
    void CameFrom(string path);
}
