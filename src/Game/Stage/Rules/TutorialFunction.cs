using Game.App;
using Game.Render;
using Rules.Tables;

namespace Game.Stage;

/// <summary>A half of the first battle. It has no result: the steps of the tutorial lead on from its boss.</summary>
public sealed class TutorialFunction : StoryFunction
{
    const string Lessons = "UI/Tutorial/Panel(Lessons)", Ending = "UI/Tutorial/Panel(TutorialEnd)";
    const uint LastStep = 11020;

    static bool IsFirstHalf => Tables.Scenario.IsFirstSceneOfMode(ModeType.TUTORIAL, Now.CurrentStageID);

    public override void OnInitScene()
    {
        VezEffectManager.Instance.PreLoadCommonEffect(ePreLoadContentsType.TUTORIAL, true);
        VezAssetBundleManager.Instantiate(Lessons, Screens.GetTutorialPanel())?.Name = "Lessons";
        if (IsFirstHalf)
            PlayStartScene(FindStartScene(Row!.m_szStartEventScene));
        else
            VezAssetBundleManager.Instantiate(Ending, Screens.GetCanvas()?.Transform);
    }

    static EventScene? FindStartScene(string name) => name == "0"
        ? VezEventSceneManager.Instance.LoadStageStartScene()
        : VezEventSceneManager.Instance.FindEventScene(name);

    public override void OnGameStart()
    {
        base.OnGameStart();
        if (Row is { m_uStartScriptTIDRef: not 0 and var talk })
            ShowTalk(talk % ScriptTemplate.LessonsOfHero, ContentType.TUTORIAL);
        VezTimeManager.Instance.OnStartGameScene();
    }

    /// <summary>
    /// The boss fell before the tutorial could step in, as when a lesson was still open. It goes on all the same.
    /// </summary>
    public override void OnGameClear(bool bSuccess)
    {
        if (IsFirstHalf)
        {
            OnNext();
        }
        else if (!Tutorials.IsCompleteTutorialGroup((int)eGroupDefine.Battle))
        {
            Tutorials.DropStep();
            Tutorials.SetForcCompleteTutorialGroup(LastStep, (int)eGroupDefine.Battle, false);
            Tutorials.StartRoutine(VezTutorialManager.DelayPlayTutorialMovie(0));
        }
    }

    /// <summary>To the second half.</summary>
    public override void OnNext()
    {
        if (VezSceneManager.Instance.IsLoading)
            return;
        Tutorials.DropStep();
        Tutorials.SetTutorialSceneLoad();
    }
}
