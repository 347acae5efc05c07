using Game.App;
using Game.Net.Link;
using Game.UI.Framework;
using OvrinCommon;
using Rules.Tables;

namespace Game.UI.Arena;

/// <summary>After a live match. The play link stays for whoever goes back to the league.</summary>
public sealed class ArenaResultPoupUI : MatchResultPopupUI
{
    protected override BattleType Type => MyHero.currentBattleType;
    protected override bool IsPerfect => Result.IsPerfect;

    protected override bool IsHonorPointBuffed => VezDataManager.HotTimeEvent.IsEventActive(
        Type == BattleType.TEAM
            ? HOT_TIME_EVENT_CONTENT.HotTimeEventPvpArena
            : HOT_TIME_EVENT_CONTENT.HotTimeEventPvpDuel,
        HOT_TIME_EVENT_BUFF.HonorPoint);

    public override PopupUIType GetPopupUIType() => PopupUIType.InGameArenaResultUI;

    public static void Open(PvPResult result) => Bus?.ShowPopupUI(PopupUIType.InGameArenaResultUI, result);

    public override void GotoLobby()
    {
        TCPPVPRequest.Leave();
        base.GotoLobby();
    }

    public override void GotoLeague() => MatchDialogs.GoToLobby(LobbyModeType.MODE_ARENA);

    protected override void MatchAgain()
    {
        VezDataManager.ArenaPVPData.IsResultStateMatch = true;
        GotoLeague();
    }
}
