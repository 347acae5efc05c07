using System.Text.Json;
using Engine.Assets;

namespace Game.DevTools;

/// <summary>When and where a build was made. Whoever hands one out puts it beside the content, as BuildInfo.json.</summary>
/// <param name="BuildUID">Tells it from all others.</param>
public sealed record BuildInfo(string BuildUID, DateTime BuildTime, string BuildMachineName, string BuildMachinePlatform)
{
    const string File = "BuildInfo";

    public string BuildMachineInfo => $"{BuildMachineName} ({BuildMachinePlatform})";

    /// <summary>Null for a game that runs where it was built.</summary>
    public static BuildInfo? LoadAsset() => Content.Exists<string>(File) ? JsonSerializer.Deserialize<BuildInfo>(Content.Load<string>(File)!) : null;
}
