using Game.App;
using Tools.Compile;

namespace Tools.Bundles;

/// <summary>The bundles that come with the game.</summary>
sealed class BundleCompiler : ICompiler
{
    const string Folder = "Tiskel/AssetBundles";

    public IEnumerable<string> Code => ["src/Tools/Bundles", "src/Game/App", "src/Base"];

    public string? PieceOf(string source) => source.StartsWith(Folder + "/", StringComparison.Ordinal) ? Folder : null;

    public void Compile(Piece piece)
    {
        foreach (var (name, bytes) in BundleFolder.Pack(piece.Sources.ToDictionary(s => s[(Folder.Length + 1)..], piece.Read)))
            piece.Write($"{Folder}/{BundleManager.Platform}/{name}", bytes);
    }
}
