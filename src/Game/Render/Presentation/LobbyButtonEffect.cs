using Game.UI.Framework;

namespace Game.Render;

/// <summary>Marks an effect on a button of the lobby. It is on the bus while it is shown, and answers to nothing.</summary>
public sealed class LobbyButtonEffect : UIEventMessageHandler;
