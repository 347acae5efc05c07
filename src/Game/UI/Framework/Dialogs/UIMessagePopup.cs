using Engine.Core;
using Engine.UI;

namespace Game.UI.Framework;

/// <summary>The base of all dialogs: a message, and up to two buttons that close it.</summary>
public abstract class UIMessagePopup<T> : UIEventMessageHandler, IMessagePopupUI where T : BaseMessage
{
    [Content] protected Text? m_cTitleText;
    [Content] protected Text? m_cMessageText;
    [Content] protected ExtendedButton? m_buttonConfirm;
    [Content] protected ExtendedButton? m_buttonCancel;

    /// <summary>What it shows, or showed last.</summary>
    protected T m_cMessage = null!;

    protected bool m_bEnabled;

    bool IBaseUI.Enabled => m_bEnabled;

    bool IAsks.NoCommits => m_cMessage.NoCommits;

    public abstract PopupUIType GetPopupUIType();

    public Transform GetTransform() => Transform;

    public string GetPopupName() => "";

    public void Show(object? argument)
    {
        if (argument is not T message)
        {
            HideMe();
            return;
        }
        m_cMessage = message;
        m_bEnabled = true;
        GameObject.SetActive(true);
        OnShowMessage();
    }

    public void Hide()
    {
        if (m_bEnabled)
        {
            m_bEnabled = false;
            OnHideMessage();
        }
        GameObject.SetActive(false);
    }

    void IBaseUI.OnHide() { }

    public void OnBackKey()
    {
        if (m_buttonCancel && m_buttonCancel.GameObject.ActiveSelf)
            OnCancelAction();
        else if (m_buttonConfirm && m_buttonConfirm.GameObject.ActiveSelf)
            OnClickAction();
        else
            HideMe();
    }

    protected void HideMe() => Screens.HidePopupUI(GetPopupUIType());

    /// <summary>Shows the message. Each kind of dialog adds what it shows besides.</summary>
    protected virtual void OnShowMessage()
    {
        ConnectButtonListener();
        SetText();
        if (m_buttonConfirm)
            m_buttonConfirm.Commits = m_cMessage.YesCommits;
        if (m_buttonCancel)
            m_buttonCancel.Commits = m_cMessage.NoCommits;
    }

    protected virtual void OnHideMessage()
    {
        DisconnectButtonListener();
        if (m_cTitleText)
            m_cTitleText.Value = "";
        if (m_cMessageText)
            m_cMessageText.Value = "";
    }

    protected virtual void ConnectButtonListener()
    {
        if (m_buttonConfirm)
            m_buttonConfirm.AddListener(OnClickAction);
        if (m_buttonCancel)
            m_buttonCancel.AddListener(OnCancelAction);
    }

    protected virtual void DisconnectButtonListener()
    {
        if (m_buttonConfirm)
            m_buttonConfirm.RemoveListener(OnClickAction);
        if (m_buttonCancel)
            m_buttonCancel.RemoveListener(OnCancelAction);
    }

    protected virtual void SetText()
    {
        if (m_cTitleText)
        {
            m_cTitleText.GameObject.SetActive(!string.IsNullOrEmpty(m_cMessage.title));
            m_cTitleText.Value = m_cMessage.title;
        }
        if (m_cMessageText)
            m_cMessageText.Value = m_cMessage.message;
    }

    protected virtual void SetButtonText(string confirm, string cancel)
    {
        if (m_buttonConfirm)
            m_buttonConfirm.SetText(confirm);
        if (m_buttonCancel)
            m_buttonCancel.SetText(cancel);
    }

    // The action may bring the next dialog, so this one goes first. What it shows then is that one's.

    protected virtual void OnClickAction()
    {
        var message = m_cMessage;
        HideMe();
        message.OnConfirmAction();
    }

    protected virtual void OnCancelAction()
    {
        var message = m_cMessage;
        HideMe();
        message.OnCancelAction();
    }
}
