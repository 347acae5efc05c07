namespace Game.App;

/// <summary>Where the service information is, as the game's content says, and what it answered last.</summary>
public sealed class QRVSetting
{
    const string File = "QRVSetting";
    const int InnerQAPort = 50378;

    /// <summary>Ask it at all. A build for testers does not: it takes its test data, or the servers below.</summary>
    public bool UseQRV;

    /// <summary>The address of the service information. {VERSION} in it becomes the game's version.</summary>
    public string QRV_URL = "";

    /// <summary>
    /// The folder in which testers may lay an answer ready for a build, under the id of that; "" for none.
    /// </summary>
    public string TestDataURL = "";

    /// <summary>
    /// Without test data, play on <see cref="InnerQAHost"/> instead of <see cref="QAWebHost"/> and
    /// <see cref="QAChatHost"/>.
    /// </summary>
    public bool InnerQAServer;

    public string InnerQAHost = "", QAWebHost = "", QAChatHost = "";

    readonly Dictionary<string, string> servers = [];

    /// <summary>Test data has been found.</summary>
    public bool IsTestQRV { get; private set; }

    // Host, or host:port; "" while nobody has named one.

    public string WebServerDNS => Server("web", InnerQAServer ? $"{InnerQAHost}:{InnerQAPort}" : QAWebHost);
    public string ChattingServerDNS => Server("chat", InnerQAServer ? InnerQAHost : QAChatHost);
    public string PvPGameServerDNS => Server("pvp", InnerQAServer ? InnerQAHost : QAChatHost);

    string Server(string zone, string forTesters) =>
        UseQRV || IsTestQRV ? servers.GetValueOrDefault(zone, "") : forTesters;

    public string VersionStatus { get; private set; } = "";

    /// <summary>The last answer, or null before the first.</summary>
    public QRVJsonData? QRVData { get; private set; }

    public QRVState QRVCode => QRVData?.Code ?? QRVState.EnableGame;

    /// <summary>The settings as the content has them.</summary>
    public static QRVSetting Load() => JsonContent.Read<QRVSetting>(File);

    [ContentRule]
    static void CanBeRead(ContentReport report) => Load();

    /// <summary>Asks the service there, instead of the one that the content names.</summary>
    /// <param name="service">Host, or host:port.</param>
    public void Ask(string service)
    {
        UseQRV = true;
        QRV_URL = QRV_URL.Replace(new Uri(QRV_URL).Authority, service);
    }

    internal void SetQRVData(QRVJsonData data)
    {
        QRVData = data;
        Take(data);
    }

    /// <summary>Takes up test data, which tells where things are, but never closes the game.</summary>
    internal void SetTestQRVData(QRVJsonData data)
    {
        IsTestQRV = true;
        Take(data);
        VezLogManager.Debug("Test qrv data has been set");
    }

    /// <summary>Takes up what an answer names. The rest stays as it was.</summary>
    void Take(QRVJsonData data)
    {
        foreach (var (zone, address) in data.Servers)
            servers[zone] = address;
        if (data.VersionStatus != "")
            VersionStatus = data.VersionStatus;
        if (data.Ext != "")
            BundleManager.customDownloadURL = data.Ext;
    }
}
