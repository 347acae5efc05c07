using Game.App;

namespace Game.UI.Lobby;

/// <summary>The marks on buttons behind which something new waits.</summary>
public sealed class VezBadgeManager : MonoSingleton<VezBadgeManager>
{
    /// <summary>Somebody has said something to the player or in the guild since the chat was open last.</summary>
    public static bool isReceiveNewChatting;
}
