namespace Base;

/// <summary>What an asset may want to know of its way here, and can tell of itself. Plain texts and bytes do without.</summary>
interface IAsset
{
    /// <summary>Somebody has destroyed it: who asks next gets it anew.</summary>
    bool IsGone { get; }

    void CameFrom(string path);
}
