using Rules.Failures;

namespace Game.UI.Framework;

public sealed class ConfirmMessagePopupUI : UIMessagePopup<ConfirmMessageDialog>
{
    public override PopupUIType GetPopupUIType() => PopupUIType.MsgConfirm;

    /// <summary>Changes the words of the question that is shown.</summary>
    public void UpdateText(string szText) => m_cMessageText!.Value = szText;

    /// <summary>The question stays after it is answered.</summary>
    public bool IsUnableHide() => m_cMessage.notDisappear;

    protected override void OnShowMessage()
    {
        base.OnShowMessage();
        SetButtonText(m_cMessage.confirmText, m_cMessage.cancelText);
        m_buttonConfirm?.Get<PressedByEnter>()?.Enabled = !m_cMessage.isFinal;
    }

    protected override void SetText()
    {
        if (string.IsNullOrEmpty(m_cMessage.message))
            throw new ClientException.NullOrEmptyStringException(GetType());
        UpdateText(m_cMessage.message);
    }

    protected override void SetButtonText(string confirm, string cancel)
    {
        base.SetButtonText(confirm, cancel);
        if (m_buttonCancel)
            m_buttonCancel.SetActive(m_cMessage.showCancelButton);
    }

    protected override void OnClickAction()
    {
        if (IsUnableHide())
            m_cMessage.OnConfirmAction();
        else
            base.OnClickAction();
    }

    protected override void OnCancelAction()
    {
        if (IsUnableHide())
            m_cMessage.OnCancelAction();
        else
            base.OnCancelAction();
    }
}
