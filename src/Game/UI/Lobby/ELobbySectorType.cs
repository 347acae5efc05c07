namespace Game.UI.Lobby;

/// <summary>The places of the lobby that the camera can stand in.</summary>
public enum ELobbySectorType
{
    None = -1,
    Normal = 0,
    LoopBG = 1,
    Raid = 2,
    Gacha = 3,
    CharacterView = 4,
    HeroInfoView = 5,
    ArenaMatching = 6,
    WorldBoss = 7,
    Follower = 8,
    Previous = 9,
}
