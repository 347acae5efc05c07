using System.Globalization;
using Engine.Assets;

namespace Game.DevTools;

/// <summary>Which state of the sources something was made from: lines of a name, a colon and a value.</summary>
public sealed class SvnInfo
{
    internal const string BundleFile = "BundleSvnInfo/BundleSvnInfo";

    public SvnInfo(string report)
    {
        var lines = report.Split('\r', '\n').Select(line => line.Split(':', 2)).Where(parts => parts.Length == 2)
            .ToDictionary(parts => parts[0].Trim(), parts => parts[1].Trim());
        if (!int.TryParse(lines.GetValueOrDefault("Revision"), CultureInfo.InvariantCulture, out var revision))
            throw new InvalidDataException("the report names no revision");
        Revision = revision;
        LastChanged = lines.GetValueOrDefault("Last Changed Date", "");
    }

    public int Revision { get; }

    public string LastChanged { get; }

    /// <summary>Of the program, or null where it does not say.</summary>
    public static SvnInfo? LoadAsset() => Load("SvnInfo");

    /// <summary>Of the bundles that are here.</summary>
    public static SvnInfo? LoadBundleAsset() => Load(BundleFile);

    static SvnInfo? Load(string path) => Content.Exists<string>(path) ? new(Content.Load<string>(path)!) : null;
}
