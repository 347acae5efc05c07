using System.Globalization;

namespace Game.DevTools;

/// <summary>Which state of the sources something was made from: lines of a name, a colon and a value.</summary>
public sealed class SvnInfo
{
    internal const string BundleFile = "BundleSvnInfo/BundleSvnInfo";

    readonly Dictionary<string, string> m_dicInfo = [];

    public SvnInfo(string report)
    {
        RawInfo = report;
        foreach (var line in report.Split('\r', '\n'))
            if (line.Split(':', 2) is [var name, var value])
                m_dicInfo[name.Trim()] = value.Trim();
        if (!int.TryParse(m_dicInfo.GetValueOrDefault("Revision"), CultureInfo.InvariantCulture, out var revision))
            throw new InvalidDataException("the report names no revision");
        Revision = revision;
        LastChanged = m_dicInfo.GetValueOrDefault("Last Changed Date", "");
    }

    public int Revision { get; }

    public string LastChanged { get; }

    public string RepositoryRoot => GetValue("Repository Root");

    public string RawInfo { get; }

    /// <summary>A value by its name. One that the report lacks is an error, and gives "".</summary>
    public string GetValue(string key)
    {
        if (m_dicInfo.TryGetValue(key, out var value))
            return value;
        VezLogManager.Error("Invalid or not initilized svn info");
        return "";
    }

    /// <summary>The report on the program's sources; null where the content has none.</summary>
    public static SvnInfo? LoadAsset() => Load("SvnInfo");

    /// <summary>The report on the sources of the bundles that are here.</summary>
    public static SvnInfo? LoadBundleAsset() => Load(BundleFile);

    static SvnInfo? Load(string path) => Content.Exists<string>(path) ? new(Content.Load<string>(path)!) : null;
}
