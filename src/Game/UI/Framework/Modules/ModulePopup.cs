using Engine.Core;

namespace Game.UI.Framework;

/// <summary>
/// A popup that belongs to a screen, which opens it, keeps it and tells it what happens. It doesn't hear the event bus.
/// </summary>
public abstract class ModulePopup : MonoUIModule, IPopupUI
{
    bool IBaseUI.Enabled => m_bEnabled;

    public abstract PopupUIType GetPopupUIType();

    public Transform GetTransform() => Transform;

    /// <summary>The title stays that of the screen below.</summary>
    public virtual string GetPopupName() => "";

    public void Show(object? argument)
    {
        if (!m_bEnabled)
            OnEnter();
        OnShow(argument);
    }

    public void Hide()
    {
        if (m_bEnabled)
            OnDispose();
    }

    /// <summary>Closes it; for the buttons that do.</summary>
    public virtual void OnHide()
    {
        if (!Screens.HidePopupUI(GetPopupUIType()))
            Hide(); // a card inside a panel is no popup of its own
    }

    public override void ActivateModule(bool isActive) => GameObject.SetActive(isActive);

    /// <summary>Fills it. It may be open already, and may find that it has to close.</summary>
    protected virtual void OnShow(object? argument) => OnRefresh();
}
