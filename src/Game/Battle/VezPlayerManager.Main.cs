using Engine.Core;

namespace Game.Battle;

// Whom the player leads.
partial class VezPlayerManager
{
    GameObject? m_goMainPlayer;

    /// <summary>Null outside of battles; never a destroyed one.</summary>
    public GameObject? GetMainPlayer() => m_goMainPlayer ? m_goMainPlayer : null;

    public void SetMainPlayer(GameObject? player) => m_goMainPlayer = player;
}
