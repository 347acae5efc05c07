using System.Collections;
using Game.Battle;
using Game.Render;
using Game.Stage;
using Game.UI.Modes;
using Rules.Tables;

namespace Game.App;

/// <summary>
/// What raids, rifts and towers have in common: the whole party in a stage whose fights bring their own monsters.
/// </summary>
public abstract class ChallengeScene : BattleScene
{
    protected void Begin(BaseContentFunction rules, ePreLoadContentsType effects)
    {
        BuildStage(rules);
        CreateParty();
        VezEffectManager.Instance.PreLoadCommonEffect(effects, true);
        ReadyBattle();
        OpenCurtain();
    }

    public override void OnMobEnterEscapeState(MonsterFsmLifeObject mob) => m_cContentFunction?.OnMobEscape(mob);

    protected static void EndFighting()
    {
        Web?.ReqQuestRemainSec();
        StopBattle();
        Actors.IsTargetsWithTag = false;
        Actors.RemoveMonsterTargeting();
    }

    /// <summary>Ends a raid or a rift. A loss is told to the server here, a win by its result.</summary>
    /// <param name="run">The server's index of it.</param>
    /// <param name="retry">Where a loser can try again.</param>
    protected void EndRun(bool bClear, long run, LobbyModeType retry)
    {
        EndFighting();
        if (!bClear)
            TellDefeat(run);
        // Not a routine of the scene: those end with a run of stages, and the result has to come all the same.
        Ending = VezStageManager.Instance.StartRoutine(DelayedResultPopup(bClear, retry));
    }

    IEnumerator DelayedResultPopup(bool bClear, LobbyModeType retry)
    {
        yield return WaitForResult(bClear);
        HideBattleScreen();
        VezSoundManager.Instance.PlayUISound(bClear ? "common_ui_StageClear_01" : "common_ui_GameOver_01");
        if (bClear)
        {
            yield return Celebrate();
            Bus?.ShowPopupUI(m_cContentFunction!.FindResultPopupType(), true);
        }
        else
        {
            Now.StopConsecutivePlay();
            FailedResultPopupUI.Open(retry);
        }
    }
}
