using Game.App;

namespace Game.Battle;

/// <summary>All actors of a battle or the lobby.</summary>
public sealed class VezPlayerManager : MonoSingleton<VezPlayerManager>
{
    /// <summary>The player's own hero is there and has HP left.</summary>
    public bool IsMainPlayerAlive => false;

    /// <summary>Destroys every actor.</summary>
    public void RemoveAllPlayer() { }
}
