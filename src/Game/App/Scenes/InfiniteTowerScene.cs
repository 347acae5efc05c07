using System.Collections;
using Game.Battle;
using Game.Render;
using Game.Stage;
using Game.UI.Framework;
using OvrinProtocol;
using Rules.Tables;

namespace Game.App;

/// <summary>A floor of a tower. Its result comes with the server's answer.</summary>
public sealed class InfiniteTowerScene : ChallengeScene
{
    const float ShadowDistance = 120;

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
        VezPlayerManager.Instance.GetMainPlayerScript<PlayerLifeObject>()?.RemoveAllBuff(); // the floor's condition hurts no winner
        VezStageManager.Instance.StartRoutine(AskForResult(bClear));
    }

    /// <summary>The answer brings the result, so a winner takes his pose before it is asked for.</summary>
    IEnumerator AskForResult(bool bClear)
    {
        if (bClear)
        {
            yield return WaitForResult(bClear);
            yield return Celebrate();
        }
        m_cContentFunction!.OnGameClear(bClear);
    }

    /// <summary>Without an answer there is no result, but there has to be a way out.</summary>
    public override void OnRequestFailed(MsgID id, ErrorCode code)
    {
        if (id is MsgID.MsgClearInfiniteTower or MsgID.MsgClearFailInfiniteTower && !Data.IsInfiniteTowerGiveup)
            VezProxyManager.GetGameProxy()?.ShowPopupUI(PopupUIType.InGameInfiniteTowerResultPopupUI, code);
    }

    public override void ClearScene()
    {
        base.ClearScene();
        GraphicOptionSetting.SetShadowDistance(0, true);
    }
}
