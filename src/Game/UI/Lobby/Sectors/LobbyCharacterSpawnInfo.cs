using Engine.Core;
using Rules.Tables;

namespace Game.UI.Lobby;

/// <summary>Where a hero or a partner stands; NONE is for anybody.</summary>
[Record]
public sealed class LobbyCharacterSpawnInfo
{
    public CharacterConstant type;
    public Transform spawnPoint;
}
