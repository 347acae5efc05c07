using Engine.Device;
using Game.App;

namespace Game.UI.Account;

/// <summary>What the player's device tells, and what its store offers.</summary>
public sealed class VezGameServicesManager : MonoSingleton<VezGameServicesManager>
{
    /// <summary>Two letters, or "" if it is not known.</summary>
    public static string GetLanguageCode() => ThisDevice.Language;

    /// <summary>Free bytes where the game keeps its downloads.</summary>
    public static long GetRemainMemorySize() => ThisDevice.FreeSpace(UserFolder.Root);
}
