using Game.UI.Framework;

namespace Game.UI.Lobby;

/// <summary>The lobby's canvas.</summary>
public sealed class LobbyMainUI : BaseMainUI;
