using System.Collections;
using Engine.Core;
using Game.Battle;
using Game.Stage;
using Game.UI.Framework;
using Game.UI.InGame;
using Game.UI.Modes;
using Rules.Model;
using Rules.Tables;

namespace Game.App;

/// <summary>Where the story, the dungeon and the first battle are played.</summary>
public sealed class GameScene : BattleScene
{
    const int HudsInZarn = 25, HudsElsewhere = 10;
    const CanvasGroupType OfBattle = CanvasGroupType.Hud | CanvasGroupType.Static;

    static readonly uint[] stepsThatLeadHere = [10000, 11000];
    static readonly uint[] stepsThatLeadAway = [12030, 13030, 14030, 15210, 16000, 18000, 20000, 22000, 24000, 26000];

    public override SceneType GetSceneType() => SceneType.GameScene;

    public override void InitScene()
    {
        var type = Now.GamePlayType;
        BuildStage(type switch
        {
            ContentType.TUTORIAL => new TutorialFunction(),
            ContentType.ZARN => new ZarnFunction(),
            _ => new ScenarioFunction(),
        });
        var isStory = type is ContentType.SCENARIO or ContentType.TUTORIAL;
        CreateParty(
            isStory ? Tables.Scenario.FindContext(Now.CurrentStageID, true)!.m_uSpiritMobIDRef : 0,
            withOwnSpirit: type is ContentType.SCENARIO or ContentType.ZARN);
        ReadyBattle(type == ContentType.ZARN ? HudsInZarn : HudsElsewhere);
        m_cContentFunction!.OnInitScene();
        OpenCurtain();
        foreach (var step in stepsThatLeadHere)
            Tutorials.CheckEndTutorial(step, TutoTermsType.SCENE_END, true);
    }

    protected override void OnGameStart()
    {
        base.OnGameStart();
        if (Now.IsConsecutivePlaying)
            SetContinueUIActive(true);
    }

    /// <summary>The mark that says that stages follow each other by themselves.</summary>
    public static void SetContinueUIActive(bool isContinue) =>
        Screens.GetMainUI<GameMainUI>()?.GetUIObject().GetContinueUI.Show(isContinue);

    public override void OnMobEnterEscapeState(MonsterFsmLifeObject mob) => m_cContentFunction?.OnMobEscape(mob);

    // ---- The result

    protected override void OnResult(bool bClear)
    {
        Web?.ReqQuestRemainSec();
        if (!bClear && Now.GamePlayType is ContentType.SCENARIO or ContentType.ZARN)
            TellDefeat(0);
        StopBattle();
        // Not a routine of the scene: those end with a run of stages, and the result has to come all the same.
        Ending = VezStageManager.Instance.StartRoutine(ClearEvent(bClear));
    }

    IEnumerator ClearEvent(bool bClear)
    {
        yield return WaitForResult(bClear);
        if (bClear)
            Actors.IsTargetsWithTag = false;
        m_cContentFunction!.OnGameClear(bClear);
        yield return Wait.Frame;

        Screens.HideCanvasGroup(OfBattle);
        VezHUDManager.Instance.HideScreen(EHUDType.All);
        var result = m_cContentFunction.FindResultPopupType();
        if (bClear)
            yield return ShowVictory(result);
        else
            ShowDefeat(result);
        Screens.GetStaticPanel().Show(false);
    }

    IEnumerator ShowVictory(PopupUIType result)
    {
        VezSoundManager.Instance.PlayUISound("common_ui_StageClear_01");
        SetContinueUIActive(false);
        if (result == PopupUIType.InGameStoryResultUI)
        {
            var lastWords = Tables.Scenario.FindContext(Now.CurrentStageID)?.m_uEndScriptTIDRef ?? 0;
            yield return ShowLastWords(lastWords, ContentType.SCENARIO);
        }
        yield return Celebrate();
        if (result != PopupUIType.None)
            Bus?.ShowPopupUI(result, true);
    }

    void ShowDefeat(PopupUIType result)
    {
        Now.StopConsecutivePlay();
        VezSoundManager.Instance.PlayUISound("common_ui_GameOver_01");
        if (result == PopupUIType.InGameZarnResultUI)
            FailedResultPopupUI.Open(LobbyModeType.MODE_ZARN_READY);
        else if (result != PopupUIType.None)
            FailedResultPopupUI.Open(LobbyModeType.MODE_STORY_READY);
    }

    // ---- What follows

    public override bool CanRestart => Now.GamePlayType != ContentType.TUTORIAL;

    public override void OnReStage() => m_cContentFunction?.OnRestart();

    public override void OnNextStage() => m_cContentFunction?.OnNext();

    public override void OnEndStage(LobbyModeType toLobbyMode)
    {
        foreach (var step in stepsThatLeadAway)
            Tutorials.CheckEndTutorial(step, TutoTermsType.BUTTON_CLICK, true);
        base.OnEndStage(toLobbyMode);
    }

    public override void OnResStartScenario(uint uStageID)
    {
        Now.SetGamePlayInfo(ContentType.SCENARIO, uStageID);
        VezSceneManager.Instance.LoadScene(SceneType.GameScene, uStageID);
    }

    public override void OnResStartZarn(ZarnStageContext context)
    {
        Now.SetGamePlayInfo(ContentType.ZARN, context);
        VezSceneManager.Instance.LoadScene(SceneType.GameScene, context.uMapID);
    }
}
