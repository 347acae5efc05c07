using Engine.Core;
using Game.DevTools;

namespace Game.App;

/// <summary>
/// Which sources the game and its bundles were made from, as players, servers and error reports get to see it.
/// </summary>
public sealed class BuildVersionInfo : Component
{
    /// <summary>What tells this build from all others; "0" for one that has no id.</summary>
    public string BuildUID => BuildInfo.LoadAsset()?.BuildUID ?? "0";

    public string PublicVersion { get; private set; } = "";

    /// <summary>What a login tells the server.</summary>
    public string ServerSendInfo { get; private set; } = "";

    public string BundleSvnVersion { get; private set; } = "";

    /// <summary>Puts the texts together; to be called when the bundles are here.</summary>
    public void MakeMessage()
    {
        BundleSvnVersion = SvnInfo.LoadBundleAsset()?.Revision.ToString() ?? "No BundleSvnInfo";
        ServerSendInfo = $"{SvnInfo.LoadAsset()?.Revision.ToString() ?? "No SvnInfo"}B{BundleSvnVersion}";
        PublicVersion = $"{ServerSendInfo}X{BuildUID}";
    }
}
