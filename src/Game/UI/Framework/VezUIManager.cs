using System.Collections;
using System.Numerics;
using Engine.Core;
using Engine.UI;
using Game.App;

namespace Game.UI.Framework;

/// <summary>Everything on the main canvas of a scene: its popups, one of each type, its dialogs and its panels.</summary>
public sealed class VezUIManager : MonoSingleton<VezUIManager>
{
    const float GroupFade = 0.2f;

    readonly Dictionary<PopupUIType, IPopupUI> m_cPopupUIs = [];
    readonly List<IPopupUI> m_ActivePopupStack = [];
    readonly Dictionary<CanvasGroupType, Routine> m_listCanvasCoroutine = [];
    MessageBoxController m_cMessageBoxController = null!;
    BaseMainUI? m_cMainUI;

    /// <summary>The canvas of the scene before, until it is faded away.</summary>
    public BaseMainUI? PreviousUI { get; private set; }

    protected override void Init() => m_cMessageBoxController = new(this);

    protected override void OnFrame() => m_cMessageBoxController.OnUpdate();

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
    }

    public T? GetMainUI<T>() where T : BaseMainUI => m_cMainUI ? m_cMainUI as T : null;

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

    // ---- Popups

    public IPopupUI? FindPopupUI(PopupUIType type) => m_cPopupUIs.GetValueOrDefault(type);

    /// <summary>Fills its parent; without one, the panel for popups.</summary>
    public IPopupUI? CreatePopupUI(string resourceName, Transform? parent)
    {
        var panel = parent ? parent : GetDynamicPanel();
        if (!panel || VezAssetBundleManager.Instantiate(resourceName, panel) is not { } made)
        {
            VezLogManager.Error("Resource Load Error.{0}", resourceName);
            return null;
        }
        if (made.Get<IPopupUI>() is not { } popup)
        {
            EngineObject.Destroy(made);
            return null;
        }
        m_cPopupUIs.TryAdd(popup.GetPopupUIType(), popup);
        return popup;
    }

    public bool ShowPopupUI(PopupUIType type, object? argument)
    {
        if (FindPopupUI(type) is not { } popup)
            return false;
        popup.GetTransform().SiblingIndex = int.MaxValue;
        m_ActivePopupStack.Remove(popup);
        m_ActivePopupStack.Add(popup);
        popup.Show(argument);
        VezProxyManager.GetGameProxy()?.OnActiveHelpButton(type);
        return true;
    }

    public bool HidePopupUI(PopupUIType type)
    {
        if (FindPopupUI(type) is not { } popup)
            return false;
        popup.Hide();
        m_ActivePopupStack.Remove(popup);
        if (type >= PopupUIType.UIType_Message)
            m_cMessageBoxController.OnHideMessage();
        if (m_ActivePopupStack.Count > 0)
            VezProxyManager.GetGameProxy()?.OnActiveHelpButton(m_ActivePopupStack[^1].GetPopupUIType());
        return true;
    }

    /// <summary>Forgets them all; they go with their scene.</summary>
    public void RemoveAllPopupUI()
    {
        m_ActivePopupStack.Clear();
        m_cPopupUIs.Clear();
        m_cMessageBoxController.OnClear();
    }

    // ---- Dialogs

    public void ShowMessagePopup(BaseMessage message) => m_cMessageBoxController.OnShowPopup(message);
    public void ReserveMessage(BaseMessage message) => m_cMessageBoxController.ReserverMessage(message);
    public void FlushReservedMessages(PopupUIType type) => m_cMessageBoxController.FlushReservedMessages(type);
    public void CancelQueuedMessages(PopupUIType type) => m_cMessageBoxController.CancelQueuedMessages(type);
    public void DeleteReservedMessages(PopupUIType type) => m_cMessageBoxController.DeleteReservedMessages(type);

    // ---- Panels that fade

    public void ShowCanvasGroup(CanvasGroupType flags) => FadeGroups(flags, 1);

    public void HideCanvasGroup(CanvasGroupType flags) => FadeGroups(flags, 0);

    public bool IsHideCanvasGroup(CanvasGroupType type) => GetCanvasGroup(type) is { Alpha: 0 };

    public CanvasGroup? GetCanvasGroup(CanvasGroupType type)
    {
        var panel = type switch
        {
            CanvasGroupType.Hud => GetHudPanel(),
            CanvasGroupType.Static => GetStaticPanel(),
            CanvasGroupType.Dynamic => GetDynamicPanel(),
            CanvasGroupType.Top => GetTopPanel(),
            CanvasGroupType.High => GetHighPopupPanel(),
            CanvasGroupType.Tutorial => GetTutorialPanel(),
            _ => null,
        };
        return panel ? panel.Get<CanvasGroup>() : null;
    }

    void FadeGroups(CanvasGroupType flags, float target)
    {
        foreach (var type in Enum.GetValues<CanvasGroupType>())
        {
            if (type is CanvasGroupType.None or CanvasGroupType.All || (flags & type) == 0 || GetCanvasGroup(type) is not { } group)
                continue;
            m_listCanvasCoroutine.GetValueOrDefault(type)?.Stop();
            m_listCanvasCoroutine[type] = StartRoutine(UpdateGroupAlpha(group, target));
        }
    }

    static IEnumerator UpdateGroupAlpha(CanvasGroup group, float target)
    {
        group.Interactable = target != 0;
        var start = group.Alpha;
        for (var t = 0f; group && group.Alpha != target;)
        {
            t = Math.Min(1, t + Time.UnscaledDelta / GroupFade);
            group.Alpha = float.Lerp(start, target, t);
            yield return Wait.Frame;
        }
    }
}
