namespace Game.App;

/// <summary>An entry of the file that lies beside the bundles.</summary>
/// <param name="isPreDownload">Must be there before the game begins, together with all that it needs.</param>
/// <param name="fileSize">Bytes of the archive.</param>
public sealed record BundleInfo(string bundleName, bool isPreDownload, long fileSize)
{
    public const string FILE_NAME = "BundleInfo.txt";
}
