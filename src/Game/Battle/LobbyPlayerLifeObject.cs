using Engine.Core;

namespace Game.Battle;

/// <summary>A hero, its partner or its follower, standing in the lobby.</summary>
public sealed class LobbyPlayerLifeObject : Component
{
    eLobbyPlayerFsm m_eState;

    public eLobbyPlayerFsm GetCurrentStateType() => m_eState;

    /// <summary>Asks for a state.</summary>
    public bool SetFsmInputMsg(eLobbyPlayerFsm input, object? oParam)
    {
        m_eState = input;
        return true;
    }
}
