using Game.App;

namespace Game.UI.Framework;

public sealed class ConfirmMessagePopupUI : UIMessagePopup<ConfirmMessageDialog>
{
    public override PopupUIType GetPopupUIType() => PopupUIType.MsgConfirm;

    protected override void OnShowMessage()
    {
        base.OnShowMessage();
        SetButtonText(m_cMessage.confirmText, m_cMessage.cancelText);
    }

    protected override void SetText()
    {
        if (string.IsNullOrEmpty(m_cMessage.message))
            throw new ClientException.NullOrEmptyStringException(GetType());
        m_cMessageText!.Value = m_cMessage.message;
    }

    protected override void SetButtonText(string confirm, string cancel)
    {
        base.SetButtonText(confirm, cancel);
        if (m_buttonCancel)
            m_buttonCancel.SetActive(m_cMessage.showCancelButton);
    }

    protected override void OnClickAction()
    {
        if (m_cMessage.notDisappear)
            m_cMessage.OnConfirmAction();
        else
            base.OnClickAction();
    }

    protected override void OnCancelAction()
    {
        if (m_cMessage.notDisappear)
            m_cMessage.OnCancelAction();
        else
            base.OnCancelAction();
    }
}
