using System.Collections;
using Engine.Core;
using Engine.UI;
using Game.UI.Framework;
using Rules.Tables;

namespace Game.UI.InGame;

/// <summary>On a result: the seconds until the next of the stages that follow each other. The cell CountDown is one.</summary>
public sealed class ContinueCountDownUI : BaseUIModule
{
    const uint AgainIn = 200020017, NextIn = 200020022;
    const float COUNTDOWN_TIME = 5;

    [Content] Text m_txtCountLabel, m_txtCount;

    public float RemainTime { get; set; }

    /// <summary>It stands still meanwhile.</summary>
    public bool IsHeld { get; set; }

    /// <summary>
    /// A routine for the result to run. At its end the scene is asked for the stage, unless the player has stopped
    /// that.
    /// </summary>
    public IEnumerator Count()
    {
        OnEnter();
        for (RemainTime = COUNTDOWN_TIME; Now.IsConsecutivePlaying && RemainTime > 0; RemainTime -= IsHeld ? 0 : Time.Delta)
        {
            SetTextCount(RemainTime);
            yield return Wait.Frame;
        }
        OnDispose();
        if (Now.IsSequencePlayMode)
            Bus?.NextStage();
        else if (Now.IsRepeatPlayMode)
            Bus?.ReStage();
    }

    public void SetTextCount(float remainTime)
    {
        m_txtCountLabel.Value = TemplateExtension.GetText(Now.IsSequencePlayMode ? NextIn : AgainIn);
        m_txtCount.Value = Counting.Number(Math.Max(0, (int)remainTime));
    }
}
