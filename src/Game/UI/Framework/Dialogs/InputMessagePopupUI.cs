using Engine.Core;
using Engine.UI;
using Rules.Tables;

namespace Game.UI.Framework;

/// <summary>A few words of the player; it can't be confirmed without any.</summary>
public sealed class InputMessagePopupUI : UIMessagePopup<InputMessage>
{
    [Content] ExtendedInputField m_cInputMessage;
    [Content] Text? m_txtGoBack, m_txtReason;

    public override PopupUIType GetPopupUIType() => PopupUIType.MsgInput;

    protected override void OnShowMessage()
    {
        base.OnShowMessage();
        SetButtonText(m_cMessage.confirmText, m_cMessage.cancelText);
        onValueChanged(m_cInputMessage.Value);
        OnReplaceText();
        m_cInputMessage.Focus();
    }

    protected override void OnReplaceText()
    {
        base.OnReplaceText();
        if (m_txtGoBack)
            m_txtGoBack.Value = TemplateExtension.GetText(Texts.Back);
    }

    protected override void ConnectButtonListener()
    {
        base.ConnectButtonListener();
        m_cInputMessage.ValueChanged_AddListener(onValueChanged);
        m_cInputMessage.EndEdit_AddListener(OnEndInput);
    }

    protected override void DisconnectButtonListener()
    {
        base.DisconnectButtonListener();
        m_cInputMessage.ValueChanged_RemoveListeners(onValueChanged);
        m_cInputMessage.EndEdit_RemoveListeners(OnEndInput);
    }

    protected override void SetText()
    {
        base.SetText();
        m_cInputMessage.Value = m_cMessage.Written;
        if (m_txtReason)
            m_txtReason.Value = m_cMessage.Reason;
        m_cInputMessage.SetPlaceHolder(m_cMessage.placeHolder);
    }

    /// <summary>Enter says all at once: that is the name.</summary>
    void OnEndInput(string input)
    {
        if (m_cInputMessage.WasEntered && input != "")
            OnClickAction();
    }

    public void onValueChanged(string input)
    {
        if (m_buttonConfirm)
            m_buttonConfirm.SetInteractable(input != "", false);
        if (m_txtReason && input != m_cMessage.Written)
            m_txtReason.Value = ""; // it was about what stood there before
        m_cMessage.inputValue = input;
    }
}
