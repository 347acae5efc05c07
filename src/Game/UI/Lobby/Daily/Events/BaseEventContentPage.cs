using Engine.Core;
using Rules.Tables;

namespace Game.UI.Lobby;

/// <summary>What the screen of events shows of one kind of event.</summary>
public abstract class BaseEventContentPage : Component
{
    /// <summary>Its tab was chosen; it is refreshed next.</summary>
    public abstract void SetEventInfo(EventContentInfo info);

    /// <summary>Shows the model.</summary>
    public abstract void Refresh();
}
