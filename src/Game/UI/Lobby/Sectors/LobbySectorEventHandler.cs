using Game.App;

namespace Game.UI.Lobby;

/// <summary>Hears where the lobby shall go.</summary>
public sealed class LobbySectorEventHandler : EventMessageHandler
{
    LobbySectorFSM? m_cLobbyFsm;

    protected override void OnCreate() => m_cLobbyFsm = Get<LobbySectorFSM>();

    public override void OnChangeLobbySector(ELobbySectorType type, object? oParam)
    {
        if (m_cLobbyFsm)
            m_cLobbyFsm.GoToState(type, oParam);
    }
}
