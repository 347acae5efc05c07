namespace Game.UI.Lobby;

/// <summary>The hall of wishes.</summary>
public sealed class FsmLobbyGacha(LobbySectorFSM parent) : FsmLobbyBase(parent, ELobbySectorType.Gacha)
{
    public const string Template = "Gotcha/Gotcha";

    protected override LobbySectorInfo? FindSector(object? oParam) => LoadSectorObject(Template);
}
