using Game.App;

namespace Game.DevTools;

/// <summary>What developers can type into the console.</summary>
public sealed class CommandManager : MonoSingleton<CommandManager>
{
}
