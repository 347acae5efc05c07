using Game.App;

namespace Game.UI.Lobby;

/// <summary>The marks on buttons behind which something new waits.</summary>
public sealed class VezBadgeManager : MonoSingleton<VezBadgeManager>
{
}
