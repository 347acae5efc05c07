using Game.UI.Framework;

namespace Game.UI.Lobby;

/// <summary>What the lobby always shows.</summary>
public class LobbyUI : UIEventMessageHandler
{
    // The store's own games, which open beside their buttons.

    public void ToggleGoogleButton(bool open) { }

    public void ToggleAppleButton(bool open) { }
}
