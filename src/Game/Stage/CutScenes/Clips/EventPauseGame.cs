/*
 * Switches the player's control and the interface off in Play and on again in Stop, both through
 * PauseGame. The auto mode is kept in a field between the two calls, so they have to alternate: a
 * second pause in a row would store Mode_None as the mode to return to.
 */
using Game.Model;
using Game.UI.Framework;
using Game.UI.InGame;
using Rules.Tables;

namespace Game.Stage;

/// <summary>Takes the hands off and the buttons away, and lets nobody look for a foe.</summary>
public sealed class EventPauseGame : EventComponentBase
{
    const CanvasGroupType OfBattle = CanvasGroupType.Hud | CanvasGroupType.Static;
    const CanvasGroupType Others = CanvasGroupType.High | CanvasGroupType.Tutorial;

    eAutoMode m_eAutoMode;

    public override eEventComponentType GetEventType() => eEventComponentType.PauseGame;

    public override void Play() => PauseGame(true);

    public override void Stop() => PauseGame(false);

    /// <summary>
    /// Gives back the state it was asked for: true after pausing, false after resuming.
    /// </summary>
    public bool PauseGame(bool pause)
    {
        var hands = VezControllerManager.Instance;
        Actors.IsTargetsWithTag = !pause;
        hands.SetWarp(pause);
        if (pause)
        {
            Actors.SetForceBIdleStatePlayer();
            Screens.HideCanvasGroup(OfBattle | Others);
            m_eAutoMode = hands.EAutoMode;
            hands.EAutoMode = eAutoMode.Mode_None;
            return true;
        }
        VezLogManager.Debug(Screens.ReservedTalkPopup ? "--ShowCanvasGroup : {0} ReservedTalkPopup" : "--ShowCanvasGroup : {0}", Transform.Parent?.Name);
        var isOver = VezStageManager.Instance.EndStage;
        // With a talk popup reserved or the stage at its end, the battle groups stay hidden and
        // only the others return.
        Screens.ShowCanvasGroup(Screens.ReservedTalkPopup || isOver ? Others : OfBattle | Others);
        // The stored mode isn't put back after the stage's end, nor over an auto move that is
        // under way.
        if (!isOver && !hands.IsAutoMoveMode)
            hands.EAutoMode = m_eAutoMode;
        return false;
    }

    /// <summary>Opens a talk of the first battle. The events of a scene call it.</summary>
    public void OnCallBackTutorialTalkPopupUI(int iTalkGroupID)
    {
        if (iTalkGroupID != 0)
            TalkScriptPopupUI.Open(Tables.Script.GetScriptGroupID((uint)iTalkGroupID, ContentType.TUTORIAL));
    }
}
