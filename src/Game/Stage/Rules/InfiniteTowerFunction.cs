using System.Collections;
using Engine.Core;
using Game.Battle;
using Game.UI.Framework;
using Rules.Tables;

namespace Game.Stage;

/// <summary>A floor of a tower: against the clock, and often under a condition.</summary>
public sealed class InfiniteTowerFunction : ChallengeFunction
{
    /// <summary>The row of the floor.</summary>
    InfiniteTowerInfo m_cInfo = null!;

    protected override LobbyModeType Home => LobbyModeType.MODE_INFINITE_TOWER;

    public override bool CheckContentSetting()
    {
        Now.InfiniteInfo = Tables.InfiniteTower.FindContext(Now.CurrentStageID);
        m_cInfo = Now.InfiniteInfo!;
        return m_cInfo != null && PrepareSpawnerStage();
    }

    public override void OnStartBGM() => StartMusic(m_cInfo.m_szAudioPrefab, m_cInfo.m_szBGM);

    public override void OnGameStart()
    {
        if (m_cInfo.m_eModeType == ModeType.TIMEATTACK)
        {
            Screen?.GetUIObject().GetTimeUI.Show(false);
            Bus?.OnTimeAttackUI(m_cInfo.m_iTimeLimit);
        }
        else
        {
            Screen?.InitTimaPanel(m_cInfo.m_iTimeLimit);
        }
        BeginPlay(m_cInfo.m_eModeType, m_cInfo.m_iTimeLimit);
        CheckTower();
    }

    void CheckTower()
    {
        if (m_cInfo.m_uConditionTIDRef == 0)
            return;
        Bus?.OnDebuffPanelUI(m_cInfo);
        var burden = Tables.Condition.FindContext(m_cInfo.m_uConditionTIDRef, true)!;
        VezStageManager.Instance.StartRoutine(BurdenWhoeverFights(burden));
    }

    /// <summary>
    /// The floor's condition outlasts a change of places with the partner, and others of its kind, which take its place
    /// for a while.
    /// </summary>
    IEnumerator BurdenWhoeverFights(ConditionInfo burden)
    {
        while (!VezStageManager.Instance.EndStage)
        {
            if (Actors.GetMainPlayerScript<PlayerLifeObject>() is { } fighter && !fighter.Has(burden.m_eCondition))
                fighter.PlayCondition(burden, fighter.GameObject);
            yield return Wait.Frame;
        }
    }

    public override void OnGameClear(bool bSuccess)
    {
        if (bSuccess)
            Web?.ReqClearInfiniteTower();
        else
            Web?.ReqClearFailInfiniteTower();
    }

    public override PopupUIType FindResultPopupType() => PopupUIType.InGameInfiniteTowerResultPopupUI;

    /// <summary>What the falls have added stays in the tower.</summary>
    public override void OnExit() => MyHero.RefreshStatusInfo();
}
