using Game.Battle;
using OvrinCommon;
using Rules.Model;

namespace Game.UI.Lobby;

/// <summary>Where a party gathers against a world boss. The server says who stands where.</summary>
public sealed class FsmLobbyWorldBoss(LobbySectorFSM parent) : FsmLobbyParty(parent, ELobbySectorType.WorldBoss)
{
    protected override LobbyNumberedSpawnInfo? FindOwnPlace(LobbySectorInfo sector) =>
        sector.GetWorldBossSpawnInfo(WorldBossData.Captain);

    protected override void Spawn(LobbyCharacterSpawn spawner, PVPOtherHero member, LobbySectorInfo sector) =>
        spawner.OnCreateWorldBossPlayer(member.PosIndex, member, sector, eLobbyPlayerFsm.NIdle);
}
