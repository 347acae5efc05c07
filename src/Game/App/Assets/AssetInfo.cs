namespace Game.App;

/// <summary>An entry of the catalogue, which tells the bundle that holds an asset.</summary>
/// <param name="assetPath">Its file in the bundle.</param>
/// <param name="managedName">The same below DataResources/.</param>
public sealed record AssetInfo(string bundleName, string assetPath, string managedName)
{
    public const string BUNDLE_NAME = "tiskel_assetinfo";
    public const string FILE_NAME = "AssetInfo.txt";
    public const string ROOT = "DataResources/";
}
