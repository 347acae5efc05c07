using Engine.Core;
using Engine.UI;

namespace Game.UI.Framework;

public sealed class ProgressMessagePopupUI : UIMessagePopup<ProgressMessageDialog>
{
    [Content] Image m_progressBar;
    [Content] Text m_textProgress;
    Request? m_asyncRequest;

    public override PopupUIType GetPopupUIType() => PopupUIType.MsgProgress;

    protected override void OnShowMessage()
    {
        base.OnShowMessage();
        SetButtonText(m_cMessage.confirmText, m_cMessage.cancelText);
        m_asyncRequest = m_cMessage.asyncRequest;
        Follow();
    }

    protected override void OnHideMessage()
    {
        base.OnHideMessage();
        m_asyncRequest = null;
        m_progressBar.FillAmount = 0;
    }

    protected override void OnFrame() => Follow();

    void Follow()
    {
        if (m_asyncRequest is not { } request)
            return;
        if (!request.IsDone)
        {
            UpdateProgress(request.Progress);
            return;
        }
        if (request.Error is not { } error)
        {
            OnCompleteRequest();
            return;
        }
        var message = m_cMessage;
        HideMe();
        message.OnCancelAction();
        MessagePopupExtension.ConfirmDlg(error);
    }

    public void OnCompleteRequest()
    {
        UpdateProgress(1);
        ShowButton(isDone: true);
        m_cMessageText!.Value = m_cMessage.message + "\nDownload Complete";
        m_asyncRequest = null;
    }

    public void UpdateProgress(float per)
    {
        m_textProgress.Value = $"{per * 100:N1} / 100 %";
        m_progressBar.FillAmount = per;
    }

    protected override void SetButtonText(string confirm, string cancel)
    {
        base.SetButtonText(confirm, cancel);
        ShowButton(isDone: false);
    }

    void ShowButton(bool isDone)
    {
        if (m_buttonConfirm)
            m_buttonConfirm.SetActive(isDone);
        if (m_buttonCancel)
            m_buttonCancel.SetActive(!isDone);
    }
}
