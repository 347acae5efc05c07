using Game.App;
using Game.Net.Link;
using Game.UI.InGame;
using Rules.Tables;

namespace Game.Stage;

/// <summary>A party against the world boss. The server keeps the time and the score.</summary>
public sealed class WorldBossFunction : BaseContentFunction
{
    public override bool CheckContentSetting() => VezStageManager.Instance.InitStage();

    public override void OnStartBGM()
    {
        if (VezDataManager.worldBossData.currentSelectedBossInfo is { } row)
            StartMusic(row.m_szAudioPrefab, row.m_szBGM, withOwnSounds: false);
    }

    public override void OnGameStart()
    {
        base.OnGameStart();
        ScenarioFunction.SetAutoMode();
        GameMainUI.Current?.InitTimaPanel(0);
        VezTimeManager.Instance.OnStartGameScene();
    }

    public override void OnClickEventToContents() => Leave(LobbyModeType.MODE_WORLDBOSS);

    public override void OnClickEventToLobby() => Leave(LobbyModeType.MODE_LOBBY);

    static void Leave(LobbyModeType to)
    {
        TCPPVPRequest.LeaveWorldBoss();
        EndStage(to);
    }
}
