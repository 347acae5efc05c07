using Engine.Core;
using Engine.Graphics;
using Engine.UI;
using Game.App;
using Game.Model;
using Game.Stage;
using Game.UI.Framework;
using Game.UI.Social;

namespace Game.UI.InGame;

/// <summary>What the plain buttons of the battle screen do. Those with a cool-down see to that themselves.</summary>
public sealed class GameUI : UIEventMessageHandler
{
    const uint StopRepeating = 200020020, StopSequence = 200020024;

    [Content] ChattingTextLine? m_chatTextLine;
    [Content] Toggle m_zoom;
    [Content] Image m_imgPause;

    static VezControllerManager Controller => VezControllerManager.Instance;

    protected override void OnStart()
    {
        m_chatTextLine.Show(false);
        m_zoom.IsOn = VezDataManager.Option.CameraZoom;
    }

    public void OnUIClickAttackDown() => Controller.OnClickNAttackDown();

    public void OnUIClickAttackUp() => Controller.OnClickNAttackUp();

    public void OnUIClickTransBtn() => Controller.OnClickTrans();

    public void OnUIClickLinkTagSkillBtn() => Controller.OnClickLinkTagSkill();

    public void OnUIClickPauseDown() => Controller.OnClickStopGame();

    /// <summary>Later battles begin with the distance that the player has chosen.</summary>
    public void OnUIToggleCameraZoom(bool bZoom)
    {
        if (VezDataManager.Option.CameraZoom == bZoom)
            return;
        VezDataManager.Option.CameraZoom = bZoom;
        VezControllerManager.OnClickCameraZoon(bZoom);
    }

    public void OnUIClickChat() => Bus?.ShowHighPopupUI(PopupUIType.ChattingPopupUI);

    public void OnUIClickConsole() => Bus?.ShowPopupUI(PopupUIType.ConsoleViewUI);

    public void OnUIClickContinueMode()
    {
        if (!VezSceneManager.Instance.IsCurrentSceneType(SceneType.WorldBossScene))
            ShowContinueMessage();
    }

    static void ShowContinueMessage() => MessagePopupExtension.ConfirmDlg(
        Now.IsSequencePlayMode ? StopSequence : StopRepeating, StopContinue, static () => Bus?.GameResume());

    static void StopContinue()
    {
        Now.StopConsecutivePlay();
        GameMainUI.Current?.GetUIObject().GetContinueUI.SetActive(false);
    }

    /// <summary>
    /// Shows the button of the pause as one of a menu where others play along: there, nothing pauses.
    /// </summary>
    public override void OnSceneLoadComplate(SceneType type, uint uContextID)
    {
        if (VezSceneManager.CurrentScene is BattleScene { IsLive: true })
            m_imgPause.Sprite = VezAssetBundleManager.ResourcesLoad<Sprite>("UI/Icon/Menu");
    }

    public override void OnHideStaticPanel() => Screens.HideCanvasGroup(CanvasGroupType.Static);

    /// <summary>Whoever lets the hero play alone is not idle.</summary>
    public override void OnClickAutoMode(int iClickMode)
    {
        if (Controller.EAutoMode != (eAutoMode)iClickMode)
            Controller.OnClickAutoMove((eAutoMode)iClickMode);
        if (Controller.IsAutoMoveMode)
            VezSessionManager.Instance.StopSessionCheck();
        else
            VezSessionManager.Instance.StartSessionCheck();
    }

    public override void OnChatting_Reflash()
    {
        if (m_chatTextLine)
            m_chatTextLine.OnRefresh();
    }
}
