using Game.App;
using Game.Render;
using Game.UI.Framework;
using Game.UI.InGame;
using Rules.Tables;

namespace Game.Stage;

/// <summary>A stage of the story.</summary>
public sealed class ScenarioFunction : StoryFunction
{
    const uint ToTheMap = 250040009;

    bool m_bStartEventScene;

    public override void OnInitScene()
    {
        VezEffectManager.Instance.PreLoadCommonEffect(ePreLoadContentsType.SCENARIO, true);
        var scene = Row is { } row ? VezEventSceneManager.Instance.FindEventScene(row.m_szStartEventScene) : null;
        scene?.AddCallbackToDelayPlay(SetAutoMode);
        PlayStartScene(scene);
        m_bStartEventScene = scene;
    }

    public override void OnGameStart()
    {
        base.OnGameStart();
        if (!m_bStartEventScene)
            SetAutoMode();
        ResultContentStringID = ToTheMap;
        var screen = Screens.GetMainUI<GameMainUI>();
        if (Row is { } row)
            screen?.ShowTask(StageTask.Of(row.m_szIngamePrefab, ModeType.NONE, row.m_iTimeLimit));
        ShowStart(Row?.m_uStartScriptTIDRef ?? 0, ContentType.SCENARIO);
        screen?.InitTimaPanel(Row?.m_iTimeLimit ?? 0);
        VezTimeManager.Instance.OnStartGameScene();
    }

    /// <summary>Switches the automatic mode on or off, as the player had it last.</summary>
    public static void SetAutoMode() => VezControllerManager.Instance.EAutoMode = Now.eContinueAuto;

    public override void OnGameClear(bool bSuccess)
    {
        if (bSuccess)
            Screens.HideAllPopupUI();
    }

    public override PopupUIType FindResultPopupType() => PopupUIType.InGameStoryResultUI;

    public override bool OnCheckProcess(uint templateID) => Tables.Scenario.Contains(templateID);

    public override void OnRestart() => Web?.ReqStartScenario(Now.CurrentStageID);

    public override void OnNext()
    {
        var next = Now.CurrentStageID + 1;
        if (OnCheckProcess(next))
            Web?.ReqStartScenario(next);
    }

    public override void OnClickEventToNextStageInfo() => EndStage(LobbyModeType.MODE_STORY_NEXT);

    public override void OnClickMainQuest() => EndStage(LobbyModeType.MODE_MAINQUEST);
}
