using System.Collections;
using Game.Battle;
using Game.Render;
using Game.Stage;
using Game.UI.Modes;
using OvrinProtocol;
using Rules.Tables;

namespace Game.App;

/// <summary>A floor of a tower. The server hears at once how it has ended, and its answer brings the result.</summary>
public sealed class InfiniteTowerScene : ChallengeScene
{
    const float ShadowDistance = 120;

    readonly List<Action> afterTriumph = [];
    bool isInTriumph;

    public override SceneType GetSceneType() => SceneType.InfiniteTowerScene;

    public override void InitScene()
    {
        Begin(new InfiniteTowerFunction(), ePreLoadContentsType.INFINITE_TOWER);
        GraphicOptionSetting.SetShadowDistance(ShadowDistance, false);
    }

    protected override void OnResult(bool bClear)
    {
        EndFighting();
        HideBattleScreen();
        Actors.GetMainPlayerScript<PlayerLifeObject>()?.RemoveAllBuff(); // the floor's condition hurts no winner
        m_cContentFunction!.OnGameClear(bClear);
        if (bClear)
            VezStageManager.Instance.StartRoutine(Triumph());
    }

    IEnumerator Triumph()
    {
        isInTriumph = true;
        yield return WaitForResult(true);
        yield return Celebrate();
        isInTriumph = false;
        afterTriumph.ForEach(show => show());
    }

    /// <summary>Shows what the server has answered, but not before a winner has taken his pose.</summary>
    public static void ShowAnswer(Action show)
    {
        if (VezSceneManager.CurrentScene is InfiniteTowerScene { isInTriumph: true } floor)
            floor.afterTriumph.Add(show);
        else
            show();
    }

    /// <summary>Without an answer there is no result, but there has to be a way out.</summary>
    public override void OnRequestFailed(MsgID id, ErrorCode code)
    {
        if (id is MsgID.MsgClearInfiniteTower or MsgID.MsgClearFailInfiniteTower && !Now.IsInfiniteTowerGiveup)
            ShowAnswer(() => InfiniteTowerResultPopupUI.Open(code));
    }

    public override void ClearScene()
    {
        base.ClearScene();
        GraphicOptionSetting.SetShadowDistance(0, true);
    }
}
