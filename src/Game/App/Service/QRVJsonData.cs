using System.Globalization;
using System.Text.Json.Nodes;
using Engine.Assets;

namespace Game.App;

/// <summary>What the service information answers. Addresses that are none are left out.</summary>
public sealed class QRVJsonData
{
    const string AnyLanguage = "en";

    /// <summary>The servers as host, or host:port, by "web", "chat" and "pvp".</summary>
    public Dictionary<string, string> Servers { get; } = [];

    public QRVState Code { get; private set; }

    /// <summary>Where the bundles are; "" if it does not say.</summary>
    public string Ext { get; private set; } = "";

    /// <summary>"0" when the game can't go on without the update.</summary>
    public string VersionStatus { get; private set; } = "";

    public string MaintenanceMsg { get; private set; } = "";
    public string MarketUpdateMsg { get; private set; } = "";

    /// <summary>Where the update is.</summary>
    public string MarketURL { get; private set; } = "";

    /// <summary>Reads an answer of the service; null for anything but a whole one.</summary>
    public static QRVJsonData? Read(string json, string language)
    {
        try
        {
            var reply = JsonNode.Parse(json)!;
            var data = new QRVJsonData
            {
                Code = (QRVState)int.Parse((string)reply["Code"]!, CultureInfo.InvariantCulture),
                VersionStatus = (string?)reply["data"]?["versionStatus"] ?? "",
            };
            if (reply["ext"] is JsonValue ext && ext.TryGetValue(out string? folder) && Download.IsWeb(folder))
                data.Ext = folder;
            switch (data.Code)
            {
                case QRVState.EnableGame:
                    foreach (var zone in reply["Url"]!["zones"]!.AsArray())
                        if ((string?)zone!["zServer"] is { } address && IsServer(address))
                            data.Servers[(string)zone["zName"]!] = address;
                    break;
                case QRVState.MaintenanceGame:
                    var maintenance = reply["globalMsg"]!["maintenance"]!;
                    data.MaintenanceMsg = Message(maintenance, language)
                        .Replace("{0}", LocalHour(maintenance["utcStartTime"]))
                        .Replace("{1}", LocalHour(maintenance["utcEndTime"]));
                    break;
                case QRVState.UpdataGame:
                    data.MarketUpdateMsg = Message(reply["globalMsg"]!["marketUpdate"]!, language);
                    data.MarketURL = (string?)reply["Url"] ?? "";
                    break;
            }
            return data;
        }
        // Whatever stands in the wrong place: the answer comes from outside.
        catch (Exception e) when (e is System.Text.Json.JsonException or InvalidOperationException or FormatException
            or OverflowException or NullReferenceException or ArgumentException)
        {
            VezLogManager.Error("The service information can't be understood: {0}", e.Message);
            return null;
        }
    }

    static bool IsServer(string address) =>
        Uri.TryCreate("tcp://" + address, UriKind.Absolute, out var uri)
            && uri.Host != ""
            && uri.PathAndQuery is "" or "/"
            && !address.Contains('@');

    static string Message(JsonNode about, string language)
    {
        var messages = about["messages"]!;
        var own = language is "" || language.Contains("ZZ") ? null : messages[language];
        return (string?)own
            ?? (string?)messages[AnyLanguage]
            ?? throw new FormatException("it lacks the English words");
    }

    static string LocalHour(JsonNode? utc)
    {
        var local = DateTime.Parse((string)utc!, CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal);
        return local.Hour.ToString(CultureInfo.InvariantCulture);
    }
}
