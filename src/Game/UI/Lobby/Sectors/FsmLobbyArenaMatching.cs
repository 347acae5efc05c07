using Game.App;
using Game.Battle;
using Game.UI.Framework;
using OvrinCommon;

namespace Game.UI.Lobby;

/// <summary>Where the teams of the arena find each other: the player's on one side, the other one across.</summary>
public sealed class FsmLobbyArenaMatching(LobbySectorFSM parent) : FsmLobbyParty(parent, ELobbySectorType.ArenaMatching)
{
    const int Own = 0, Mate = 1, FirstOpponent = 2, SecondOpponent = 3;

    public override void OnEnter(object? oParam)
    {
        Bus?.ShowHighPopupUI(PopupUIType.ArenaMatchingUI);
        base.OnEnter(oParam);
    }

    protected override LobbyNumberedSpawnInfo? FindOwnPlace(LobbySectorInfo sector) =>
        sector.GetArenaMatchingSpawnInfo(Own);

    protected override void Spawn(LobbyCharacterSpawn spawner, PVPOtherHero member, LobbySectorInfo sector)
    {
        // Each who joins the room makes the server name all who are in it.
        if (member.HeroIdx == MyHero.hero_idx || sector.FindPlaceOf(member.HeroIdx) != null)
            return;
        var opponent = sector.IsArenaSpawnPlayer(FirstOpponent) ? SecondOpponent : FirstOpponent;
        var index = member.Team == VezDataManager.ArenaPVPData.MyArenaTeam ? Mate : opponent;
        spawner.OnCreateMatchingPlayer(index, member, sector, eLobbyPlayerFsm.Matching);
    }
}
