using Game.App;
using Game.UI.InGame;
using Rules.Tables;

namespace Game.Stage;

/// <summary>A stage of the reverse story.</summary>
public sealed class ReverseStoryFunction : BaseContentFunction
{
    ReverseStoryInfo? m_cInfo;

    public override bool CheckContentSetting()
    {
        m_cInfo = Tables.ReverseStory.FindContext(Now.CurrentStageID);
        return m_cInfo != null && PrepareSpawnerStage();
    }

    public override void OnStartBGM() => StartMusic(m_cInfo!.m_szAudioPrefab, m_cInfo.m_szBGM, withOwnSounds: false);

    public override void OnGameStart()
    {
        Now.BestCombo = 0;
        Now.RaidUnderAttackCount = 0;
        ScenarioFunction.SetAutoMode();
        GameMainUI.Current?.ShowTask(StageTask.Of(m_cInfo!.m_szIngamePrefab, ModeType.NONE, 0));
        GameMainUI.Current?.InitTimaPanel(0);
        StoryFunction.ShowStart(m_cInfo!.m_uStartScriptTIDRef, ContentType.REVERSE_STORY);
        VezTimeManager.Instance.OnStartGameScene();
    }

    public override void OnClickEventToLobby() => Leave(LobbyModeType.MODE_LOBBY);

    public override void OnClickEventToContents() => Leave(LobbyModeType.MODE_INFINITE_TOWER);

    /// <summary>To the map of its chapter.</summary>
    public override void OnClickEventToNextStageInfo() => Leave(LobbyModeType.MODE_WORLD);

    public override void OnClickMainQuest() => Leave(LobbyModeType.MODE_MAINQUEST);

    static void Leave(LobbyModeType toLobbyMode)
    {
        Now.StopConsecutivePlay();
        EndStage(toLobbyMode);
    }
}
