namespace Game.UI.Lobby;

/// <summary>The studio of the hero's own page: the hero with its partner.</summary>
public sealed class FsmLobbyHeroInfoView(LobbySectorFSM parent)
    : FsmLobbyStudio(parent, ELobbySectorType.HeroInfoView, "Lobby/HeroInfoView")
{
    protected override eViewType GetViewType(CharacterViewContext context) => eViewType.HoroLobby;

    protected override void SetCharacterPosition(LobbySectorInfo sector, CharacterViewContext context)
    {
        Stand(Hero, sector);
        Stand(Spirit, sector);
        Hide(Follower);
    }
}
