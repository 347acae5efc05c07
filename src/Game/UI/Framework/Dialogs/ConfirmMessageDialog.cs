namespace Game.UI.Framework;

/// <summary>A question or a notice with one or two buttons.</summary>
public sealed class ConfirmMessageDialog() : BaseMessage(PopupUIType.MsgConfirm)
{
    /// <summary>The dialog stays after a button.</summary>
    public bool notDisappear;

    /// <summary>A yes can't be undone, so it takes more than a key that was pressed once too often.</summary>
    public bool isFinal;

    public bool showCancelButton;
    public string confirmText = "";
    public string cancelText = "";
    public Action? confirmAction;
    public Action? cancelAction;

    public override bool YesCommits => showCancelButton && confirmAction != null;

    public override bool NoCommits => showCancelButton && cancelAction != null;

    public override void OnConfirmAction() => confirmAction?.Invoke();

    public override void OnCancelAction() => cancelAction?.Invoke();
}
