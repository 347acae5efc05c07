using Game.Battle;
using OvrinCommon;

namespace Game.UI.Lobby;

/// <summary>
/// A room where the heroes of several players gather, each at a place with a number and without its companions.
/// </summary>
public abstract class FsmLobbyParty(LobbySectorFSM parent, ELobbySectorType type) : FsmLobbyBase(parent, type)
{
    protected abstract LobbyNumberedSpawnInfo? FindOwnPlace(LobbySectorInfo sector);

    protected abstract void Spawn(LobbyCharacterSpawn spawner, PVPOtherHero member, LobbySectorInfo sector);

    protected override void SetCharacterPosition(LobbySectorInfo sector) => SetMyCharacter();

    /// <summary>The player's hero goes to where it waits for the others.</summary>
    public void SetMyCharacter()
    {
        Hide(Spirit);
        Hide(Follower);
        if (SectorInfo is { } sector && FindOwnPlace(sector) is { } place)
            Hero?.WaitAt(place.spawnPoint, eLobbyPlayerFsm.NIdle);
    }

    /// <summary>Somebody comes into the room.</summary>
    public void SetCharacter(PVPOtherHero member)
    {
        if (Parent.GetBelow<LobbyCharacterSpawn>() is not { } spawner)
            VezLogManager.Error("Spawner is null");
        else if (SectorInfo is { } sector)
            Spawn(spawner, member, sector);
    }

    /// <summary>All who have come go again. The places know them; the party's record may have been emptied by now.</summary>
    public void DeleteOtherPlayer()
    {
        foreach (var place in SectorInfo?.PartySpawns ?? [])
            LobbyCharacterSpawn.Vacate(place);
    }

    public override void OnExit()
    {
        base.OnExit();
        DeleteOtherPlayer();
    }
}
