namespace Game.UI.Framework;

/// <summary>What a dialog shows. Each kind has a popup of its own.</summary>
public abstract class BaseMessage(PopupUIType type)
{
    public readonly PopupUIType type = type;

    /// <summary>"" for none.</summary>
    public string title = "";

    public string message = "";

    public virtual void OnConfirmAction() { }

    public virtual void OnCancelAction() { }
}
