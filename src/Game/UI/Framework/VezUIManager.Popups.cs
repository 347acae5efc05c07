using System.Numerics;
using Engine.Core;
using Engine.UI;
using Game.App;

namespace Game.UI.Framework;

// One popup of each type: made when it is shown first, kept until the scene ends. Those that are shown form a stack.
partial class VezUIManager
{
    readonly Dictionary<PopupUIType, IPopupUI> m_cPopupUIs = [];
    readonly List<IPopupUI> m_ActivePopupStack = [];

    /// <summary>Where the player was writing when a dialog came.</summary>
    InputField? interrupted;

    /// <summary>A dialog has come while the player was writing, and is still there.</summary>
    public bool HasInterruptedWriting => interrupted;

    // ---- Making them

    /// <summary>A piece of the UI that fills its parent; none if that or its template is missing.</summary>
    public GameObject? CreateUI(string resourceName, Vector3 position, Vector3 scale, Transform? parent)
    {
        if (!parent)
        {
            VezLogManager.Error("Parent is null. Please be aware that PopupUI cannot be created on the root. \"{0}\"", resourceName);
            return null;
        }
        if (VezAssetBundleManager.Instantiate(resourceName, parent) is not { } made)
        {
            VezLogManager.Error("Resource Load Error.{0}: there is no such template", resourceName);
            return null;
        }
        made.Transform.LocalPosition = position;
        made.Transform.LocalScale = scale;
        (made.Transform as RectTransform)?.SetOffsets(default, default);
        return made;
    }

    /// <summary>
    /// Makes a popup from its template, without a parent on the panel for popups. None if it can't be made.
    /// </summary>
    public IPopupUI? CreatePopupUI(string resourceName, Transform? parent) =>
        CreatePopupUI(resourceName, default, Vector3.One, parent);

    /// <inheritdoc cref="CreatePopupUI(string, Transform?)"/>
    public IPopupUI? CreatePopupUI(string resourceName, Vector3 position, Vector3 scale, Transform? parent)
    {
        if (CreateUI(resourceName, position, scale, parent ? parent : GetDynamicPanel()) is not { } made)
            return null;
        if (made.Get<IPopupUI>() is not { } popup)
        {
            Destroy(made);
            return null;
        }
        AddPopupUI(popup);
        return popup;
    }

    /// <summary>False if there is one of its type already.</summary>
    public bool AddPopupUI(IPopupUI? popup) => popup != null && m_cPopupUIs.TryAdd(popup.GetPopupUIType(), popup);

    public IPopupUI? FindPopupUI(PopupUIType type) => m_cPopupUIs.GetValueOrDefault(type);

    public T? FindPopupUI<T>(PopupUIType type) where T : class => FindPopupUI(type) as T;

    public bool RemovePopupUI(PopupUIType type) => RemovePopupUI(FindPopupUI(type));

    /// <summary>Forgets a popup; it is neither hidden nor destroyed.</summary>
    public bool RemovePopupUI(IPopupUI? popup)
    {
        if (popup == null)
            return false;
        RemoveActivePopup(popup);
        m_cPopupUIs.Remove(popup.GetPopupUIType());
        return true;
    }

    /// <summary>Forgets them all, with the dialogs that wait; they go with their scene.</summary>
    public void RemoveAllPopupUI()
    {
        m_ActivePopupStack.Clear();
        m_cPopupUIs.Clear();
        m_cMessageBoxController.OnClear();
    }

    /// <summary>
    /// Forgets the popups of the last scene, when the canvas of the next one is there already. A quick reply may have opened a
    /// dialog on that, which could never be closed if it were forgotten.
    /// </summary>
    public void RemovePopupsOfLastScene()
    {
        var old = m_cPopupUIs.Values.Where(popup => !StandsOnMainUI(popup.GetTransform())).ToList();
        if (old.Count == m_cPopupUIs.Count)
        {
            RemoveAllPopupUI();
            return;
        }
        old.ForEach(popup => RemovePopupUI(popup));
        if (!m_ActivePopupStack.Exists(popup => popup is IMessagePopupUI))
            m_cMessageBoxController.OnHideMessage();

        bool StandsOnMainUI(Transform place) => place && place.GameObject.GetAbove<BaseMainUI>() == m_cMainUI;
    }

    // ---- Showing and hiding

    /// <summary>Shows a popup that has been made, over all others of its panel. False if there is none of that type.</summary>
    public bool ShowPopupUI(PopupUIType type, object? argument)
    {
        if (FindPopupUI(type) is not { } popup)
            return false;
        var isNew = !popup.Enabled;
        SetPopupDepth(popup);
        AddActivePopup(popup);
        if (popup is IAsks and not SystemMessagePopupUI && popup == GetLastActivePopup())
            LeaveWhatIsBelow();
        popup.Show(argument);
        if (isNew && popup.Enabled)
            WindowSound.Play(popup, opens: true);
        SetSortingLayer(popup);
        Bus?.OnActiveHelpButton(type);
        return true;
    }

    /// <summary>The keys are for the dialog that has come up now, and no tooltip lies over it.</summary>
    void LeaveWhatIsBelow()
    {
        if (InputField.Focused is { } field)
        {
            interrupted = field;
            field.Finish();
        }
        HidePopupUI(PopupUIType.MsgToolTip);
    }

    /// <summary>Once no dialog is left, the player writes on where he was, unless an answer has led him elsewhere.</summary>
    void WriteOn()
    {
        if (!interrupted)
            return;
        var top = m_ActivePopupStack.FindLast(static popup => popup is not SystemMessagePopupUI);
        if (top is IAsks)
            return;
        if (interrupted.GetAbove<IPopupUI>() == top)
            interrupted.Focus();
        interrupted = null;
    }

    /// <summary>Shows a popup, made if need be, and answers another component of it; none if it has no template.</summary>
    public T? ShowSubPopupUI<T>(PopupUIType type, object? argument) where T : class
    {
        var popup = FindPopupUI(type) ?? CreatePopupUI(UtilPopupUI.GetResourcesName(type), null);
        if (popup == null)
        {
            VezLogManager.Error("show popup error.{0}: \"{1}\" holds no such popup", type, UtilPopupUI.GetResourcesName(type));
            return null;
        }
        ShowPopupUI(type, argument);
        return popup.GetTransform().Get<T>();
    }

    public void ShowToolTip(ToolTipDialog about) => ShowOverAll(about);

    /// <summary>For what has to be read while a dialog is open.</summary>
    public void ShowToast(SystemMessage about) => ShowOverAll(about);

    void ShowOverAll(BaseMessage about)
    {
        var popup = FindPopupUI(about.type) ?? CreatePopupUI(UtilPopupUI.GetResourcesName(about.type), GetMessagePanel());
        if (popup == null)
            return;
        popup.Hide();
        SetPopupDepth(popup);
        popup.Show(about);
        WindowSound.Play(popup, opens: true);
        LiftOverAll(popup);
    }

    /// <summary>It lies over everything, no dialog waits for its end, and it is no step on the way back.</summary>
    public void LiftOverAll(IPopupUI popup)
    {
        RemoveActivePopup(popup);
        if (GetPopupCanvas(popup) is { } canvas && PanelOf(popup) is { } panel)
            SetCanvasSortingLayer(canvas, panel.Name, int.MaxValue);
    }

    public bool HidePopupUI(PopupUIType type)
    {
        if (FindPopupUI(type) is not { } popup)
            return false;
        if (popup.Enabled)
            WindowSound.Play(popup, opens: false);
        popup.Hide();
        RemoveActivePopup(popup);
        m_cMessageBoxController.OnHideMessage(popup);
        if (GetLastActivePopup() is { } top)
            Bus?.OnActiveHelpButton(top.GetPopupUIType());
        return true;
    }

    /// <summary>What the back key does: the popup on top closes.</summary>
    public void LastHidePopupUI()
    {
        if (GetLastActivePopup() is not { } top)
            return;
        if (top.GetPopupUIType() == PopupUIType.ArenaMatchingUI)
        {
            // It stays until the server has let the player go.
            VezNetworkManger.TCP_PVP?.ReqTcpPvpMatchCancel();
            GetPopupTitleInfoUI()?.SetTitleArena();
            return;
        }
        HidePopupUI(top.GetPopupUIType());
        GetPopupTitleInfoUI()?.OnRefreshUITitle();
    }

    public void HideAllPopupUI()
    {
        if (m_ActivePopupStack.Count == 0)
            return;
        // Hiding one may hide others, too.
        for (var i = m_ActivePopupStack.Count - 1; i >= 0; i--)
            if (i < m_ActivePopupStack.Count)
                HidePopupUI(m_ActivePopupStack[i].GetPopupUIType());
        GetPopupTitleInfoUI()?.OnRefreshUITitle();
    }

    /// <summary>A battle is over: what could cover its result goes.</summary>
    public void ResultHidePopup()
    {
        HidePopupUI(PopupUIType.ChattingPopupUI);
        HidePopupUI(PopupUIType.ChattingBlockListUI);
        HidePopupUI(PopupUIType.ChattingChangeChannelUI);
        HidePopupUI(PopupUIType.ChattingChangeLanguageUI);
        HidePopupUI(PopupUIType.ChattingOptionUI);
        HidePopupUI(PopupUIType.LobbyEquipInfoPreview);
        HidePopupUI(PopupUIType.LobbyCostumeInfoPreview);
        HidePopupUI(PopupUIType.LobbyRootInfoPreview);
    }

    // ---- The stack of those that are shown

    public IPopupUI? GetLastActivePopup() => m_ActivePopupStack.Count > 0 ? m_ActivePopupStack[^1] : null;

    /// <summary>The popups that are open, the lowest first.</summary>
    public IReadOnlyList<IPopupUI> ActivePopups => m_ActivePopupStack;

    /// <summary>The popup below the one on top.</summary>
    public IPopupUI? GetPrevActivePopup() => m_ActivePopupStack.Count > 1 ? m_ActivePopupStack[^2] : null;

    public PopupUIType GetActivePopup() => GetLastActivePopup()?.GetPopupUIType() ?? PopupUIType.None;

    /// <summary>The one on top but for a short notice, through which clicks go.</summary>
    public PopupUIType GetTouchedPopup() =>
        m_ActivePopupStack.FindLast(static popup => popup is not SystemMessagePopupUI)?.GetPopupUIType() ?? PopupUIType.None;

    public bool FindActivePopupUI(PopupUIType type) => m_ActivePopupStack.Exists(p => p.GetPopupUIType() == type);

    /// <summary>
    /// How often popups have come or gone. Short notices don't count: they go by themselves, and come between nobody and
    /// the question that he is about to answer.
    /// </summary>
    public int ActiveChanges { get; private set; }

    /// <summary>
    /// Puts a popup on top of those that are open, but below a dialog, whose panel lies over all others. Answers how
    /// many there are.
    /// </summary>
    public int AddActivePopup(IPopupUI popup)
    {
        m_ActivePopupStack.RemoveAll(p => p.GetPopupUIType() == popup.GetPopupUIType());
        var at = m_ActivePopupStack.Count;
        if (popup is not IMessagePopupUI && GetLastActivePopup() is IMessagePopupUI and not SystemMessagePopupUI)
            at--;
        m_ActivePopupStack.Insert(at, popup);
        CountChange(popup);
        return m_ActivePopupStack.Count;
    }

    public IPopupUI? RemoveActivePopup(IPopupUI target)
    {
        var at = m_ActivePopupStack.LastIndexOf(target);
        if (at < 0)
            return null;
        m_ActivePopupStack.RemoveAt(at);
        CountChange(target);
        return target;
    }

    void CountChange(IPopupUI popup)
    {
        if (popup is not SystemMessagePopupUI)
            ActiveChanges++;
    }
}
