namespace Game.UI.Framework;

/// <summary>What a dialog shows. Each kind has a popup of its own.</summary>
public abstract class BaseMessage(PopupUIType type)
{
    public readonly PopupUIType type = type;

    /// <summary>"" for none.</summary>
    public string title = "";

    public string message = "";

    /// <summary>Of two answers, this one does something: it may cost something, or can't be taken back.</summary>
    public virtual bool YesCommits => false;

    /// <inheritdoc cref="YesCommits"/>
    public virtual bool NoCommits => false;

    public virtual void OnConfirmAction() { }

    public virtual void OnCancelAction() { }
}
