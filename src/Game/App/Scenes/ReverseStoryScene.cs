using System.Collections;
using Game.Render;
using Game.Stage;
using Game.UI.Framework;
using Game.UI.Modes;
using Rules.Failures;
using Rules.Tables;

namespace Game.App;

/// <summary>
/// A stage of the reverse story. Hero and partner fight alone. Where no server pays for it, its end leads back to the
/// map at once.
/// </summary>
public sealed class ReverseStoryScene : BattleScene
{
    public override SceneType GetSceneType() => SceneType.ReverseStoryScene;

    public override void InitScene()
    {
        BuildStage(new ReverseStoryFunction());
        var start = VezStageManager.Instance.GetStartPointName();
        var hero = CreateUserPlayer(start)
            ?? throw new ClientException.StageInitializeFailed(Now.GamePlayType, Now.CurrentStageID);
        DirectionGuideHUD.Instance?.Show(hero.Transform);
        VezEffectManager.Instance.PreLoadCommonEffect(ePreLoadContentsType.REVERSE_STORY, true);
        ReadyBattle();
        OpenCurtain();
    }

    public override void OnShowCombo(int iCombo) => Now.BestCombo = Math.Max(Now.BestCombo, iCombo);

    protected override void OnResult(bool bClear)
    {
        Web?.ReqQuestRemainSec();
        StopBattle();
        Ending = StartRoutine(Leave(bClear));
    }

    IEnumerator Leave(bool bClear)
    {
        // Who goes on meanwhile has another stage.
        var lastWords = Tables.ReverseStory.FindContext(Now.CurrentStageID)!.m_uEndScriptTIDRef;
        Screens.HideCanvasGroup(CanvasGroupType.Hud | CanvasGroupType.Static);
        VezSoundManager.Instance.PlayUISound(bClear ? "common_ui_StageClear_01" : "common_ui_GameOver_01");
        yield return WaitForResult(bClear);
        if (bClear)
        {
            yield return ShowLastWords(lastWords, ContentType.REVERSE_STORY);
            yield return Celebrate();
        }
        if (Now.ReverseStoryStartKey == 0)
            OnEndStage(LobbyModeType.MODE_WORLD);
        else if (bClear)
            Bus?.ShowPopupUI(PopupUIType.InGameStoryResultUI, true);
        else
            FailedResultPopupUI.Open(LobbyModeType.MODE_WORLD);
    }
}
