using System.Text.Json;
using Engine.Assets;

namespace Game.App;

/// <summary>Where the service information is, as the game's content says, and what it answered last.</summary>
public sealed class QRVSetting
{
    const string File = "QRVSetting";
    static readonly JsonSerializerOptions options = new() { IncludeFields = true };

    /// <summary>Ask it at all. Without it the game takes the servers that it was started with.</summary>
    public bool UseQRV;

    /// <summary>{VERSION} in it becomes the game's version.</summary>
    public string QRV_URL = "";

    public string WebServerDNS { get; private set; } = "";
    public string ChattingServerDNS { get; private set; } = "";
    public string PvPGameServerDNS { get; private set; } = "";
    public string VersionStatus { get; private set; } = "";

    /// <summary>The last answer, or null before the first.</summary>
    public QRVJsonData? QRVData { get; private set; }

    public QRVState QRVCode => QRVData?.Code ?? QRVState.EnableGame;

    internal static QRVSetting Load() =>
        Content.Exists<string>(File) ? JsonSerializer.Deserialize<QRVSetting>(Content.Load<string>(File)!, options)! : new();

    /// <summary>Asks the service there, instead of the one that the content names.</summary>
    /// <param name="service">Host, or host:port.</param>
    public void Ask(string service) => (UseQRV, QRV_URL) = (true, QRV_URL.Replace(new Uri(QRV_URL).Authority, service));

    /// <summary>What an answer does not name stays as it was.</summary>
    internal void SetQRVData(QRVJsonData data)
    {
        QRVData = data;
        WebServerDNS = data.Servers.GetValueOrDefault("web", WebServerDNS);
        ChattingServerDNS = data.Servers.GetValueOrDefault("chat", ChattingServerDNS);
        PvPGameServerDNS = data.Servers.GetValueOrDefault("pvp", PvPGameServerDNS);
        if (data.VersionStatus != "")
            VersionStatus = data.VersionStatus;
        if (data.Ext != "")
            BundleManager.customDownloadURL = data.Ext;
    }
}
