using Game.App;

namespace Game.UI.Framework;

/// <summary>A piece of the UI that listens to the event bus while it is shown.</summary>
public abstract class UIEventMessageHandler : EventMessageHandler
{
    public sealed override void OnChangeLanguage() => OnReplaceText();

    public void ReplaceText() => OnReplaceText();

    /// <summary>Fills in all texts that come by their id.</summary>
    protected virtual void OnReplaceText() { }
}
