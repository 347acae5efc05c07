using Engine.Core;
using Engine.UI;
using Game.Stage;
using Game.UI.Framework;
using Game.UI.InGame;
using Rules.Tables;

namespace Game.UI.Modes;

/// <summary>A lost stage of the story, of Zarn, of the day's dungeon or a raid.</summary>
public sealed class FailedResultPopupUI : UIPopup
{
    [Content] ResultFailedAdviceModule m_cAdviceModule;
    /// <summary>Says that the time ran out.</summary>
    [Content] Text m_txtReason;
    LobbyModeType m_retryMode = LobbyModeType.MODE_STORY_RETRY_FAILED;

    public override PopupUIType GetPopupUIType() => PopupUIType.InGameFailedUI;

    public static void Open(LobbyModeType retry) => Bus?.ShowPopupUI(PopupUIType.InGameFailedUI, retry);

    /// <param name="obj">Where in the lobby the stage can be begun again.</param>
    protected override void OnShowPopup(object? obj)
    {
        m_cAdviceModule.OnEnter();
        m_cAdviceModule.GameObject.SetActive(!Tutorials.IsBeginner); // who is still led by the hand gets nowhere by it
        if (obj is LobbyModeType mode)
            m_retryMode = mode;
        m_txtReason.Show(GameMainUI.Current is { IsTimeOver: true });
        Web?.ReqFirstFailReward();
    }

    protected override void OnHidePopup() => m_cAdviceModule.OnDispose();

    public void OnClickRetry() => Bus?.EndStage(m_retryMode);

    public void OnClickLobby() => Bus?.EndStage(LobbyModeType.MODE_LOBBY);

    public override void OnInputEscape() => VezControllerManager.Instance.IngameEscapeEvent(GetPopupUIType());
}
