using Game.App;

namespace Game.UI.Lobby;

/// <summary>Hears where the lobby shall go, and who comes there.</summary>
public sealed class LobbySectorEventHandler : EventMessageHandler
{
    LobbySectorFSM? m_cLobbyFsm;

    LobbySectorFSM? Places => m_cLobbyFsm ? m_cLobbyFsm : null;

    protected override void OnCreate() => m_cLobbyFsm = Get<LobbySectorFSM>();

    public override void OnChangeLobbySector(ELobbySectorType type, object? oParam) => Places?.GoToState(type, oParam);

    public override void CreateMatchingPlayer(object? oParam)
    {
        VezLogManager.Debug("CreateMatchingPlayer : handler");
        Places?.CreateArenaMatchingPlayer(oParam);
    }

    public override void CreateWorldBossPlayer(object? oParam)
    {
        VezDataManager.worldBossData.IsPlayerIn = true;
        VezLogManager.Debug("CreateWorldBossPlayer : handler");
        Places?.CreateWorldBossPlayer(oParam);
    }

    public override void OnLeaveWorldBossParty()
    {
        VezLogManager.Debug("OnLeaveWorldBossParty : handler");
        Places?.OnLeaveWorldBossParty();
    }
}
