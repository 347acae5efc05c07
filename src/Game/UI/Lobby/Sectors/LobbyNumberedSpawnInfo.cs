using Engine.Core;

namespace Game.UI.Lobby;

/// <summary>A place by its number, for followers and for those who join the player.</summary>
public abstract class LobbyNumberedSpawnInfo
{
    public int index = -1;
    public Transform spawnPoint;

    /// <summary>Who stands there; 0 while it is free.</summary>
    public long heroIdx { get; set; }
}

/// <summary>0 is the player's own, 1 beside it; 2 and 3 are for the other team.</summary>
[Record]
public sealed class LobbyArenaMatchingCharacterSpawnInfo : LobbyNumberedSpawnInfo;

/// <summary>From 1 to 4. The first is the captain's, and the player's own until there is a party.</summary>
[Record]
public sealed class LobbyWorldBossCharacterSpawnInfo : LobbyNumberedSpawnInfo;

[Record]
public sealed class LobbyFollowerSpawnInfo : LobbyNumberedSpawnInfo;
