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
        if (bClear)
            VezStageManager.Instance.StartRoutine(ShowWinner());
        m_cContentFunction!.OnGameClear(bClear);
    }

    /// <summary>The answer may be faster than the last foe falls.</summary>
    static IEnumerator ShowWinner()
    {
        yield return WaitForResult(true);
        yield return Celebrate();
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
