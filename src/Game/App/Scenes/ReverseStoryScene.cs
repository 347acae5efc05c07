using System.Collections;
using Game.Battle;
using Game.Render;
using Game.Stage;
using Game.Tables;
using Game.UI.Framework;

namespace Game.App;

/// <summary>A stage of the reverse story. Hero and partner fight alone; no server pays for it, and its end leads back to the map.</summary>
public sealed class ReverseStoryScene : BattleScene
{
    public override SceneType GetSceneType() => SceneType.ReverseStoryScene;

    public override void InitScene()
    {
        BuildStage(new ReverseStoryFunction());
        var start = VezStageManager.Instance.GetStartPointName();
        DirectionGuideHUD.Instance?.Show(
            (CreateUserPlayer(start) ?? throw new ClientException.StageInitializeFailed(Data.GamePlayType, Data.CurrentStageID)).Transform);
        VezEffectManager.Instance.PreLoadCommonEffect(ePreLoadContentsType.REVERSE_STORY, true);
        ReadyBattle();
        OpenCurtain();
    }

    protected override void OnResult(bool bClear)
    {
        VezNetworkManger.Web?.ReqQuestRemainSec();
        StopBattle();
        StartRoutine(Leave(bClear));
    }

    IEnumerator Leave(bool bClear)
    {
        VezUIManager.Instance.HideCanvasGroup(CanvasGroupType.Hud | CanvasGroupType.Static);
        VezSoundManager.Instance.PlayUISound(bClear ? "common_ui_StageClear_01" : "common_ui_GameOver_01");
        yield return WaitForResult(bClear);
        OnEndStage(LobbyModeType.MODE_WORLD);
    }
}
