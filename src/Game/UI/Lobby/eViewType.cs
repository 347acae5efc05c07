namespace Game.UI.Lobby;

/// <summary>How a hero, a companion or a spirit is looked at.</summary>
public enum eViewType
{
    None = 0,
    HoroLobby = 1,
    Info = 2,
    DetailView = 3,
    CollectionView = 4,
}
