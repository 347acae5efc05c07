using System.Collections;
using System.Numerics;
using Engine.Core;
using Engine.Graphics;
using Engine.UI;
using Game.App;
using Game.Stage;
using Game.UI.Lobby;

namespace Game.UI.Framework;

/// <summary>Everything on the main canvas of a scene: its panels, its popups, one of each type, and its dialogs.</summary>
public sealed partial class VezUIManager : MonoSingleton<VezUIManager>
{
    const float CutSceneWait = 0.01f;

    BaseMainUI? m_cMainUI;
    Canvas? m_cCanvas;
    MessageBoxController m_cMessageBoxController = null!;

    /// <summary>The canvas of the scene before, until it is faded away. Meanwhile the back key does nothing.</summary>
    public BaseMainUI? PreviousUI { get; private set; }

    /// <summary>A talk waits for the end of a cut-scene.</summary>
    public bool ReservedTalkPopup { get; private set; }

    protected override void Init() => m_cMessageBoxController = new(this);

    protected override void OnFrame()
    {
        m_cMessageBoxController.OnUpdate();
        WriteOn();
    }

    // ---- Main canvas

    public void SetMainUI(BaseMainUI mainUI)
    {
        if (m_cMainUI)
        {
            if (PreviousUI)
                Destroy(PreviousUI.GameObject); // nobody had time to fade it
            PreviousUI = m_cMainUI;
        }
        m_cMainUI = mainUI;
        m_cCanvas = mainUI.Get<Canvas>();
        ReservedTalkPopup = false;
    }

    public T? GetMainUI<T>() where T : BaseMainUI => m_cMainUI ? m_cMainUI as T : null;

    /// <summary>Never a destroyed one.</summary>
    public Canvas? GetCanvas() => m_cCanvas ? m_cCanvas : null;

    public Transform? GetStaticPanel() => m_cMainUI ? m_cMainUI.m_cStaticPanel : null;
    public Transform? GetDynamicPanel() => m_cMainUI ? m_cMainUI.m_cDynamicPanel : null;
    public Transform? GetHudPanel() => m_cMainUI ? m_cMainUI.m_cHudPanel : null;
    public Transform? GetTopPanel() => m_cMainUI ? m_cMainUI.m_cTopPanel : null;
    public Transform? GetHighPopupPanel() => m_cMainUI ? m_cMainUI.m_cHighPanel : null;
    public Transform? GetMessagePanel() => m_cMainUI ? m_cMainUI.m_cMessagePanel : null;
    public Transform? GetTutorialPanel() => m_cMainUI ? m_cMainUI.m_cTutorialPanel : null;

    /// <summary>
    /// Fades from the scene before to this one, then calls back, unless whoever is called is gone by then. At once if there is
    /// nothing to fade.
    /// </summary>
    public void ClearPreviousUI(Action? callback = null)
    {
        if (PreviousUI is { } last && last)
            AutoFade.Instance.Fade(1.3f, () => DestroyNow(last.GameObject), 0.5f, CallBack);
        else
            CallBack();

        void CallBack()
        {
            if (callback != null && (callback.Target is not EngineObject target || target))
                callback();
        }
    }

    // ---- The title bar of the lobby; other scenes have none

    /// <summary>Never a destroyed one, so <c>?.</c> serves here.</summary>
    public PopupTitleInfoUI? GetPopupTitleInfoUI()
    {
        var top = GetTopPanel();
        return top ? top.GetBelow<PopupTitleInfoUI>() : null;
    }

    public GoodsModule? GetGoods() => GetPopupTitleInfoUI()?.Goods;

    /// <summary>An empty title leaves the last one.</summary>
    public void SetTitleUI(PopupUIType type, string popupTitle)
    {
        if (popupTitle != "")
            GetPopupTitleInfoUI()?.ShowInfo(popupTitle);
    }

    /// <summary>Closes what had opened beside buttons of the lobby.</summary>
    public void ResetTopToggleUI()
    {
        GetPopupTitleInfoUI()?.ToggleShopButton(false);
        if (LobbyUI.Current is { } lobby)
        {
            lobby.ToggleGoogleButton(false);
            lobby.ToggleAppleButton(false);
        }
    }

    // ---- Places on the screen

    /// <summary>How many pixels something of the UI covers.</summary>
    public Vector2 CalcRenderingSize(float uiWidth, float uiHeight)
    {
        var size = new Vector2(uiWidth, uiHeight);
        return GetCanvas() is { } canvas ? size / canvas.Reference * Engine.Device.Screen.Size : size;
    }

    /// <summary>The size of the screen that the UI is made for; 0 0 while there is none.</summary>
    public Vector2 GetReferencedResolution() => GetCanvas() is { } canvas ? canvas.Reference : default;

    /// <summary>Lower left corner and size, in pixels.</summary>
    public (Vector2 Position, Vector2 Size) GetRectInScreenSpace(RectTransform rect)
    {
        if (GetCanvas() is not { } canvas)
            return (rect.Corner, rect.Size);
        var (min, max) = rect.WorldCorners;
        var corner = canvas.WorldToScreen(min);
        return (corner, canvas.WorldToScreen(max) - corner);
    }

    // ---- Dialogs

    public void ShowMessagePopup(BaseMessage message) => m_cMessageBoxController.OnShowPopup(message);
    public void HideMessagePopup() => m_cMessageBoxController.OnHideMessage();
    public void WithdrawMessage(BaseMessage message) => m_cMessageBoxController.Withdraw(message);
    public void ReserveMessage(BaseMessage message) => m_cMessageBoxController.ReserverMessage(message);
    public void FlushReservedMessages(PopupUIType type) => m_cMessageBoxController.FlushReservedMessages(type);
    public bool HasReservedMessages(PopupUIType type) => m_cMessageBoxController.HasReservedMessages(type);
    public bool HasMessages(PopupUIType type) => m_cMessageBoxController.HasMessages(type);
    public void CancelQueuedMessages(PopupUIType type) => m_cMessageBoxController.CancelQueuedMessages(type);
    public void DeleteReservedMessages(PopupUIType type) => m_cMessageBoxController.DeleteReservedMessages(type);

    /// <summary>Opens a talk as soon as no cut-scene plays any more.</summary>
    public void ShowTalk(PopupUIType popupType, uint scriptID) => StartRoutine(WaitTalkFunction(popupType, scriptID));

    IEnumerator WaitTalkFunction(PopupUIType popupType, uint scriptGroupID)
    {
        ReservedTalkPopup = true;
        // Read beside the game: the fight would stop for each who begins to speak.
        var lines = Tables.Script.FindAllContext(scriptGroupID);
        yield return Preloading.AtOnce<Sprite>(lines.Select(line => line.m_szCharacterImage).Distinct());
        do
            yield return Wait.Seconds(CutSceneWait);
        while (VezEventSceneManager.Instance.IsAnyScenePlaying());
        HideCanvasGroup(CanvasGroupType.Hud | CanvasGroupType.Static);
        if (Bus is not { } proxy)
            yield break;
        proxy.ShowPopupUI(popupType, scriptGroupID);
        ReservedTalkPopup = false;
    }
}
