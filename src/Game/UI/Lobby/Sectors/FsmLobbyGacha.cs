namespace Game.UI.Lobby;

/// <summary>The hall of wishes. Nobody stands in it.</summary>
public sealed class FsmLobbyGacha(LobbySectorFSM parent) : FsmLobbyBase(parent, ELobbySectorType.Gacha)
{
    public const string Template = "Gotcha/Gotcha";

    protected override LobbySectorInfo? FindSector(object? oParam) => LoadSectorObject(Template);

    protected override void SetCharacterPosition(LobbySectorInfo sector)
    {
        Hide(Hero);
        Hide(Spirit);
        Hide(Follower);
    }
}
