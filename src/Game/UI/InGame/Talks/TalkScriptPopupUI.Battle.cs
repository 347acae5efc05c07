using System.Collections;
using Engine.Core;
using Game.App;
using Game.Model;
using Game.Stage;
using Game.UI.Framework;
using Rules.Tables;

namespace Game.UI.InGame;

// Nobody fights while somebody speaks.
partial class TalkScriptPopupUI
{
    const float StoryThawSeconds = 2.3f;
    const uint LastLoggedTalk = 18;
    const CanvasGroupType OverStory = CanvasGroupType.Hud | CanvasGroupType.Static | CanvasGroupType.Tutorial;
    const CanvasGroupType OverTutorial =
        CanvasGroupType.Static | CanvasGroupType.Top | CanvasGroupType.High | CanvasGroupType.Tutorial;

    eAutoMode m_eAutoModeReady;
    bool isFrozen;

    uint TutorialTalk => m_uiCurScriptGrouplID % ScriptTemplate.LessonsOfHero;

    static bool IsInLobby => Now.IsInLobby;

    void Freeze()
    {
        if (!isFrozen) // a talk that follows on the heels of another finds everything switched off
        {
            m_eAutoModeReady = VezControllerManager.Instance.EAutoMode;
            if (IsInLobby)
                Screens.SaveCanvasStatus();
        }
        isFrozen = true;
        HoldBattle(true);
        Actors.SetForceBIdleStatePlayer();
        Screens.HideCanvasGroup(IsStory ? OverStory : OverTutorial);
        if (!IsStory && TutorialTalk <= LastLoggedTalk)
            Tutorials.SetTutorialLogMessage($" TalkStart - {TutorialTalk}");
    }

    internal static void HoldBattle(bool isHeld)
    {
        Actors.IsTargetsWithTag = !isHeld;
        VezControllerManager.Instance.SetWarp(isHeld);
        if (isHeld && VezControllerManager.Instance.IsAutoMoveMode)
            VezControllerManager.Instance.EAutoMode = eAutoMode.Mode_None;
    }

    void Thaw(CanvasGroupType groups)
    {
        LetGo(groups);
        OnClickHidePopupUI();
    }

    void LetGo(CanvasGroupType groups)
    {
        isFrozen = false;
        HoldBattle(false);
        Screens.ShowCanvasGroup(groups);
        if (m_eAutoModeReady != eAutoMode.Mode_None)
            VezControllerManager.Instance.EAutoMode = m_eAutoModeReady;
    }

    void BreakOff()
    {
        if (IsInLobby)
        {
            LetGo(Screens.LoadCanvasStatus());
            Tutorials.DropStep(); // the lesson comes again
        }
        else if (IsStory && VezSceneManager.CurrentScene is BattleScene { IsOver: false })
            LetGo(OverStory);
    }

    /// <summary>The stage's card has its moment first. After the talk at the end of a stage, its result has the screen.</summary>
    IEnumerator ThawStory()
    {
        var isStageOver = Now.isStoryTalkPause;
        if (Now.isStoryTalkStart)
            Bus?.ShowPopupUI(PopupUIType.InGameStartUI);
        Now.isStoryTalkStart = Now.isStoryTalkPause = false;
        yield return Wait.Seconds(StoryThawSeconds);
        Thaw(isStageOver ? CanvasGroupType.None : OverStory);
    }

    void ThawTutorial()
    {
        Thaw(IsInLobby ? Screens.LoadCanvasStatus() : OverTutorial | CanvasGroupType.Hud);
        TalkLessons.GoOnAfter(TutorialTalk);
        if (TutorialTalk <= LastLoggedTalk)
            Tutorials.SetTutorialLogMessage($" TalkEnd - {TutorialTalk}");
    }

    static void ShowBlur(bool isOn, float intensity)
    {
        // The lobby's picture has no bloom that could be left of it.
        if (!IsInLobby
            && VezDataManager.Option.GameGraphic > GraphicOptionValue.Low
            && VezCameraManager.Instance.MainHDROutput is { } picture
            && picture)
        {
            picture.IsApplyBlur = isOn;
            picture.BlurGlowIntensity = intensity;
        }
    }
}
