using Game.UI.Framework;
using OvrinCommon;
using Rules.Tables;

namespace Game.UI.Arena;

/// <summary>After a duel.</summary>
public sealed class PvPResultPoupUI : MatchResultPopupUI
{
    protected override BattleType Type => BattleType.DUEL;

    /// <summary>Who has not won has lost, also by breaking it off.</summary>
    protected override bool IsLost => Result.ResultStatus != PVP_RESULT_STATUS.Win;

    protected override bool IsPerfect => Actors.GetMainPlayerScript()?.Attr.GetHPRate() == 1;

    public override PopupUIType GetPopupUIType() => PopupUIType.InGamePVPResultUI;

    public static void Open(PvPResult result) => Bus?.ShowPopupUI(PopupUIType.InGamePVPResultUI, result);

    public override void GotoLeague() => MatchDialogs.GoToLobby(LobbyModeType.MODE_PVP);

    protected override void MatchAgain() => Web?.ReqStartDuel();
}
