using Game.App;
using Game.Battle;
using Game.UI.Framework;
using Rules.Tables;

namespace Game.UI.Arena;

/// <summary>After a duel.</summary>
public sealed class PvPResultPoupUI : MatchResultPopupUI
{
    protected override BattleType Type => BattleType.DUEL;
    protected override bool IsPerfect => VezPlayerManager.Instance.GetMainPlayerScript()?.Attr.GetHPRate() == 1;

    public override PopupUIType GetPopupUIType() => PopupUIType.InGamePVPResultUI;

    public override void GotoLeague() => MatchDialogs.GoToLobby(LobbyModeType.MODE_PVP);

    protected override void MatchAgain() => VezNetworkManger.Web?.ReqStartDuel();
}
