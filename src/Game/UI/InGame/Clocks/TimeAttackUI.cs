using Game.App;

namespace Game.UI.InGame;

/// <summary>The large clock of a tower's floor that is played against the time.</summary>
public sealed class TimeAttackUI : StageClock
{
    public override void OnTimeAttackUI(int _iTime)
    {
        m_iGiveTime = _iTime;
        m_bUpdate = true;
        m_goPanel.SetActive(true);
    }

    protected override void OnFrame()
    {
        if (m_bUpdate && Scene == SceneType.InfiniteTowerScene && CountDown())
            StopStagePlay(false);
    }
}
