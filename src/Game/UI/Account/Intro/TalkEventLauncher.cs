using System.Collections;
using Engine.Core;
using Game.App;
using Game.Model;
using Game.Stage;
using Game.UI.InGame;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Account;

/// <summary>
/// Stands in a stage and goes off once, some time after its object starts: a talk, a pause, the tutorial's next step.
/// </summary>
public sealed class TalkEventLauncher : Component
{
    const uint PauseStep = 10040, TeamSkillStep = 10070;

    static readonly uint[] stepsThatWait = [15340, 15350, 27040, 27070, 15100, 17030, 21020, 21030, 23030];

    /// <summary>Seconds of the game.</summary>
    public float m_fDelayTime;

    /// <summary>A cut-scene of the stage that comes first.</summary>
    public string Scene = "";

    /// <summary>Each hero has its own words for it; 0 for no talk.</summary>
    public uint m_uiTalkGroupID;

    /// <summary>Stops the game; if not, lets it go on.</summary>
    public bool m_bPause;

    public eFuntionCall m_eCallBackFunction;

    protected override void OnStart() => StartRoutine(DelayedTalkEventUI());

    IEnumerator DelayedTalkEventUI()
    {
        if (m_fDelayTime != 0)
            yield return Wait.Seconds(m_fDelayTime);
        if (VezEventSceneManager.Instance.FindEventScene(Scene) is { } scene)
        {
            scene.PlayScene(false);
            while (scene && scene.IsPlaying)
                yield return Wait.Frame;
        }
        // Those dialogs would cover the talk.
        while (m_uiTalkGroupID != 0 && VezSceneManager.CurrentScene is LobbyScene { IsTellingGains: true })
            yield return Wait.Frame;
        foreach (var step in stepsThatWait)
            Tutorials.CheckEndTutorial(step, TutoTermsType.DELAY_TIME, true);
        if (m_uiTalkGroupID != 0)
            TalkScriptPopupUI.Open(Tables.Script.GetScriptGroupID(m_uiTalkGroupID, ContentType.TUTORIAL));
        if (m_bPause)
        {
            VezTimeManager.Instance.PauseGame();
            Tutorials.CheckStartTutorial(PauseStep, TutoTermsType.EVENT_PAUSE, Name);
            if (Tutorials.CheckStartTutorial(TeamSkillStep, TutoTermsType.EVENT_PAUSE, Name))
                VezGameServicesManager.Instance.SetAdjustEvent(AdjustEventType.TUTORIAL_TEAMSKILL_ACTIVATE);
        }
        else
        {
            VezTimeManager.Instance.ResumeGame();
        }
        if (m_eCallBackFunction != eFuntionCall.None)
            Bus?.NotifyToHandler(m_eCallBackFunction.ToString());
    }
}
