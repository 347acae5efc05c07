using Engine.Core;
using Rules.Tables;

namespace Game.UI.Framework;

/// <summary>
/// The base of all popups but dialogs. One is made when its type is shown first in a scene, and only shown and hidden from
/// then on, so <see cref="OnShowPopup"/> has to undo whatever the last time has left. It hears the event bus while it is shown.
/// </summary>
public abstract class UIPopup : UIEventMessageHandler, IPopupUI
{
    /// <summary>The title that the lobby shows meanwhile; "" leaves the last one.</summary>
    [Content] protected string m_strPopupName = "";

    protected bool m_bEnabled;

    bool IBaseUI.Enabled => m_bEnabled;

    /// <summary>The panels that can't be seen while it is open. They come back with its end, whoever brings that about.</summary>
    protected virtual CanvasGroupType Hides => CanvasGroupType.None;

    /// <summary>The type that has its template where this class stands; see <see cref="UtilPopupUI"/>.</summary>
    public abstract PopupUIType GetPopupUIType();

    public Transform GetTransform() => Transform;

    public string GetPopupName() => m_strPopupName;

    /// <summary>Takes a text for its name, and puts that into the title bar.</summary>
    protected void ShowTitle(uint title) =>
        Bus?.ShowUITitle(GetPopupUIType(), m_strPopupName = TemplateExtension.GetText(title));

    public void Show(object? argument)
    {
        m_bEnabled = true;
        Screens.HideCanvasGroup(Hides);
        Screens.ResetTopToggleUI();
        OnShowPopup(argument);
        ConnectEventListener();
        Screens.SetTitleUI(GetPopupUIType(), m_strPopupName);
        if (m_bEnabled) // it may have found that there is nothing to show
            GameObject.SetActive(true);
    }

    public void Hide() => OnHide();

    public void OnHide()
    {
        if (m_bEnabled)
            Screens.ShowCanvasGroup(Hides);
        m_bEnabled = false;
        Screens.ResetTopToggleUI();
        OnHidePopup();
        DisConnectEventListener();
        if (!m_bEnabled)
            GameObject.SetActive(false);
    }

    /// <summary>Fills it, before it can be seen.</summary>
    /// <param name="obj">What the opener gave; 0 if that was nothing.</param>
    protected virtual void OnShowPopup(object? obj) { }

    protected virtual void OnHidePopup() { }

    /// <summary>Here buttons get their listeners, each time it is shown.</summary>
    protected virtual void ConnectEventListener() { }

    protected virtual void DisConnectEventListener() { }

    /// <summary>Closes it; for the buttons that do.</summary>
    public virtual void OnClickHidePopupUI() => Screens.HidePopupUI(GetPopupUIType());
}
