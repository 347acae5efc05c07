using Game.Net.Link;
using Game.UI.Arena;
using Rules.Tables;

namespace Game.Stage;

/// <summary>A live duel or a team match; both have the same stage.</summary>
public sealed class ArenaFunction() : VersusFunction(BattleType.TEAM)
{
    public override void OnClickEventToContents()
    {
        TCPPVPRequest.Leave();
        MatchDialogs.GoToLobby(LobbyModeType.MODE_ARENA);
    }
}
