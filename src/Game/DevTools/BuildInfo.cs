using System.Text.Json;

namespace Game.DevTools;

/// <summary>When and where a build was made, as it stands beside the content.</summary>
/// <param name="BuildUID">Tells it from all others.</param>
public sealed record BuildInfo(string BuildUID, DateTime BuildTime, string BuildMachineName, string BuildMachinePlatform)
{
    const string File = "BuildInfo";

    public string BuildMachineInfo => $"{BuildMachineName} ({BuildMachinePlatform})";

    /// <summary>What the content tells of the build; null where that could not know.</summary>
    public static BuildInfo? LoadAsset() =>
        Content.Exists<string>(File) ? JsonSerializer.Deserialize<BuildInfo>(Content.Load<string>(File)!) : null;
}
