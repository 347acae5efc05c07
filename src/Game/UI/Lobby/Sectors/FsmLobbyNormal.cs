namespace Game.UI.Lobby;

/// <summary>The hideout.</summary>
public sealed class FsmLobbyNormal(LobbySectorFSM parent) : FsmLobbyBase(parent, ELobbySectorType.Normal)
{
    protected override LobbySectorInfo? FindSector(object? oParam) => LoadSectorObject("Lobby/Lobby_Azit");
}
