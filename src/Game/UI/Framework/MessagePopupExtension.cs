using Engine.Core;
using Game.Tables;

namespace Game.UI.Framework;

/// <summary>The one entry for dialogs. They wait for each other; before there is a UI, they only go to the log.</summary>
public static class MessagePopupExtension
{
    const uint Confirm = 200010001, Cancel = 200010004;

    public static void ConfirmDlg(uint uMessageID, Action? confirmAction = null) => ConfirmDlg(TemplateExtension.GetText(uMessageID), confirmAction);

    public static void ConfirmDlg(string message, Action? confirmAction = null) => ConfirmDlg(message, "", "", false, confirmAction, null);

    public static void ConfirmDlg(uint uMessageID, Action? confirmAction, Action? cancelAction) =>
        ConfirmDlg(TemplateExtension.GetText(uMessageID), confirmAction, cancelAction);

    public static void ConfirmDlg(string message, Action? confirmAction, Action? cancelAction) =>
        ConfirmDlg(message, "", "", true, confirmAction, cancelAction);

    /// <summary>Buttons without a text of their own get the usual one.</summary>
    public static void ConfirmDlg(string message, string confirm, string cancel, bool bUseCancelButton, Action? confirmAction, Action? cancelAction) =>
        ConfirmDlg(message, confirm, cancel, bUseCancelButton, false, confirmAction, cancelAction);

    /// <param name="bUseNoHide">It stays after a button.</param>
    public static void ConfirmDlg(string message, string confirm, string cancel, bool bUseCancelButton, bool bUseNoHide, Action? confirmAction, Action? cancelAction) =>
        ConfirmDlg(new ConfirmMessageDialog
        {
            message = message,
            confirmText = confirm == "" ? TemplateExtension.GetText(Confirm) : confirm,
            cancelText = cancel == "" ? TemplateExtension.GetText(Cancel) : cancel,
            showCancelButton = bUseCancelButton,
            notDisappear = bUseNoHide,
            confirmAction = confirmAction,
            cancelAction = cancelAction,
        });

    public static void ConfirmDlg(ConfirmMessageDialog _dialog) => Show(_dialog);

    /// <summary>Words that go away by themselves after some seconds.</summary>
    public static void SystemDlg(uint uStringID, float showTime = 1) => SystemDlg(TemplateExtension.GetText(uStringID), showTime);

    public static void SystemDlg(string message, float showTime = 1) => Show(new SystemMessage { message = message, m_showTime = showTime });

    static void Show(BaseMessage message)
    {
        if (VezUIManager.IsInstance())
            VezUIManager.Instance.ShowMessagePopup(message);
        else
            Log.Error(message.message);
    }
}
