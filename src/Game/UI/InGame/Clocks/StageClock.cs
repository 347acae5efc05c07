using Engine.Core;
using Engine.Graphics;
using Engine.UI;
using Game.App;
using Game.Stage;
using Game.UI.Framework;

namespace Game.UI.InGame;

/// <summary>Shows the time of play, or what is left of a limit. It ends the stage once at most.</summary>
public abstract class StageClock : UIEventMessageHandler
{
    const int Hurry = 10;
    const float AfterFall = 0.5f, AfterTime = 1.5f;

    [Content] protected GameObject m_goPanel;
    [Content] protected Text m_txtTime;
    /// <summary>The colour of the last seconds.</summary>
    [Content] Color m_hurryColor = new(1, 0, 0);
    protected int m_iGiveTime = 600;
    protected bool m_bUpdate;

    /// <summary>The limit has run out.</summary>
    public bool IsTimeOver { get; private set; }

    protected static int Played => VezTimeManager.Instance.RealPlayTimeInSecond;

    protected static SceneType? Scene => VezSceneManager.CurrentScene?.GetSceneType();

    public override void OnGameClear(bool bClear) => m_bUpdate = false;

    /// <summary>True in the frame in which the time is up.</summary>
    protected bool CountDown()
    {
        var left = m_iGiveTime - Played;
        m_txtTime.Value = Counting.Clock(left);
        m_txtTime.Color = left <= Hurry ? m_hurryColor : Color.White;
        if (left > 0)
            return false;
        m_bUpdate = false;
        IsTimeOver = true;
        return true;
    }

    protected static void StopStagePlay(bool isSuccess)
    {
        var isDying = Actors.IsDyingMainPlayer();
        if (!isDying)
            VezTimeManager.Instance.OnEndGameScene();
        EndStage(isSuccess, isDying ? AfterFall : AfterTime);
    }

    protected static void EndStage(bool isSuccess, float delay)
    {
        if (!isSuccess && Screens.FindActivePopupUI(PopupUIType.MsgPrice))
            Screens.HidePopupUI(PopupUIType.MsgPrice); // it is too late to rise again
        VezStageManager.Instance.SetEndStage(isSuccess, delay);
    }
}
