using Game.App;
using Game.Stage;
using Game.UI.Framework;
using Rules.Tables;

namespace Game.UI.InGame;

/// <summary>The stage's clock. What its end means depends on what is played.</summary>
public sealed class TimePanelUI : StageClock
{
    const float RaidAfterFall = 0.5f, RaidAfterTime = 5;

    /// <summary>Seconds of the fight against the world boss.</summary>
    public int GetElapsedTime { get; private set; }

    public void SetInfo()
    {
        m_bUpdate = true;
        m_goPanel.SetActive(true);
    }

    /// <summary>0 for no limit.</summary>
    public void SetGiveTime(int iGiveTimeSec) => m_iGiveTime = iGiveTimeSec;

    protected override void OnFrame()
    {
        if (!m_bUpdate)
            return;
        switch (Scene)
        {
            case SceneType.GameScene or SceneType.InfiniteTowerScene when m_iGiveTime != 0:
                if (CountDown())
                    StopStagePlay(false);
                break;
            case SceneType.RaidScene:
                if (CountDown())
                    EndRaid();
                break;
            case SceneType.DailyInvasionScene:
                var mode = VezSpawnManager.Instance.GameModeType;
                if (CountDown())
                    StopStagePlay(mode is ModeType.DEFENCE or ModeType.SURVIVAL && !Actors.IsDyingMainPlayer());
                break;
            case SceneType.WorldBossScene:
                break; // its server tells the time
            default:
                m_txtTime.Value = Counting.Clock(Played);
                break;
        }
    }

    /// <summary>The boss has the last word.</summary>
    static void EndRaid()
    {
        var isDying = Actors.IsDyingMainPlayer();
        if (!isDying)
            Actors.PlayEventRaidMonsterOver();
        EndStage(false, isDying ? RaidAfterFall : RaidAfterTime);
    }

    /// <param name="remainSec">In milliseconds.</param>
    public override void UpdateArenaGamePlayingTime(int remainSec)
    {
        if (Scene != SceneType.WorldBossScene)
            return;
        var left = remainSec / 1000;
        m_txtTime.Value = ClockText.Of(left % 3600);
        if (VezDataManager.worldBossData.currentSelectedBossInfo is { } boss)
            GetElapsedTime = boss.m_iTimeLimit - left;
    }
}
