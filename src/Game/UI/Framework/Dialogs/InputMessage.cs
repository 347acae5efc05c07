namespace Game.UI.Framework;

/// <summary>Asks for a few words.</summary>
public sealed class InputMessage() : BaseMessage(PopupUIType.MsgInput)
{
    /// <summary>What stands in the field until something is written.</summary>
    public string placeHolder { get; set; } = "";

    /// <summary>What the player has written before.</summary>
    public string Written { get; set; } = "";

    /// <summary>Why that won't do.</summary>
    public string Reason { get; set; } = "";

    public string confirmText { get; set; } = "";
    public Action<string>? confirmAction { get; set; }
    public string cancelText { get; set; } = "";
    public Action? cancelAction { get; set; }

    /// <summary>What has been written.</summary>
    public string inputValue { get; set; } = "";

    public override bool YesCommits => confirmAction != null;

    public override bool NoCommits => cancelAction != null;

    public override void OnConfirmAction() => confirmAction?.Invoke(inputValue);

    public override void OnCancelAction() => cancelAction?.Invoke();
}
