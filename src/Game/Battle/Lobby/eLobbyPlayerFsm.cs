namespace Game.Battle;

/// <summary>What a hero does in the lobby.</summary>
public enum eLobbyPlayerFsm
{
    NIdle = 0,
    BIdle = 1,
    Walk = 2,
    WalkEnd = 3,
    Walk1 = 4,
    Tag = 5,
    Lobby1 = 6,
    Lobby2 = 7,
    Matching = 8,
    Event1 = 9,
    Spawn1 = 10,
    Max = 11,
}
