using Game.UI.Arena;
using Game.UI.Framework;
using Rules.Tables;

namespace Game.Stage;

/// <summary>A duel against a hero whom the game leads.</summary>
public sealed class PVPFunction() : VersusFunction(BattleType.DUEL)
{
    public override void OnGameStart()
    {
        base.OnGameStart();
        DisableZoomPanel();
    }

    static void DisableZoomPanel() => Screens.GetStaticPanel()?.Find("Panel(Zoom)")?.GameObject.SetActive(false);

    public override PopupUIType FindResultPopupType() => PopupUIType.InGamePVPResultUI;

    public override void OnClickEventToContents() => MatchDialogs.GoToLobby(LobbyModeType.MODE_LOBBY);
}
