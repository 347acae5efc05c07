using Engine.Core;
using Engine.UI;
using Game.App;

namespace Game.UI.Framework;

/// <summary>The base of all dialogs: a message, and up to two buttons that close it.</summary>
public abstract class UIMessagePopup<T> : UIEventMessageHandler, IMessagePopupUI where T : BaseMessage
{
    [Content] protected Text? m_cTitleText;
    [Content] protected Text m_cMessageText;
    [Content] protected ExtendedButton? m_buttonConfirm;
    [Content] protected ExtendedButton? m_buttonCancel;

    protected T m_cMessage = null!;

    /// <summary>It is shown.</summary>
    public new bool Enabled { get; private set; }

    public abstract PopupUIType GetPopupUIType();

    public Transform GetTransform() => Transform;

    public string GetPopupName() => "";

    public void Show(object? argument)
    {
        if (argument is not T message)
        {
            VezUIManager.Instance.HidePopupUI(GetPopupUIType());
            return;
        }
        (m_cMessage, Enabled) = (message, true);
        GameObject.SetActive(true);
        OnShowMessage();
    }

    public void Hide()
    {
        Enabled = false;
        OnHideMessage();
        GameObject.SetActive(false);
    }

    /// <summary>Others add what they show besides.</summary>
    protected virtual void OnShowMessage()
    {
        if (m_buttonConfirm)
            m_buttonConfirm.AddListener(OnClickAction);
        if (m_buttonCancel)
            m_buttonCancel.AddListener(OnCancelAction);
        SetText();
    }

    protected virtual void OnHideMessage()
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
            m_cTitleText.GameObject.SetActive(m_cMessage.title != "");
            m_cTitleText.Value = m_cMessage.title;
        }
        m_cMessageText.Value = m_cMessage.message;
    }

    protected void SetButtonText(string confirm, string cancel)
    {
        if (m_buttonConfirm)
            m_buttonConfirm.SetText(confirm);
        if (m_buttonCancel)
            m_buttonCancel.SetText(cancel);
    }

    // The action may bring the next dialog, so this one goes first.
    protected virtual void OnClickAction()
    {
        VezUIManager.Instance.HidePopupUI(GetPopupUIType());
        m_cMessage.OnConfirmAction();
    }

    protected virtual void OnCancelAction()
    {
        VezUIManager.Instance.HidePopupUI(GetPopupUIType());
        m_cMessage.OnCancelAction();
    }
}
