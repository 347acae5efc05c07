using Engine.Core;

namespace Game.UI.Lobby;

/// <summary>A place by its number, for followers and for those who join the player.</summary>
[Record]
public sealed class LobbyNumberedSpawnInfo
{
    public int index = -1;
    public Transform spawnPoint;

    /// <summary>Who stands there; 0 while it is free.</summary>
    public long heroIdx { get; set; }
}
