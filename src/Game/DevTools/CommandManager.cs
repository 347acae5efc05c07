using Game.App;

namespace Game.DevTools;

/// <summary>What developers can type into the console.</summary>
public sealed class CommandManager : MonoSingleton<CommandManager>
{
    /// <summary>The server has answered the last command that it was sent.</summary>
    public bool m_bComplateResponse = true;
}
