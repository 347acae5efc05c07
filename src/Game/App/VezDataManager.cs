using Game.Model;

namespace Game.App;

/// <summary>The way to the player's data.</summary>
public sealed class VezDataManager : MonoSingleton<VezDataManager>
{
    public static GameData GameData { get; } = new();
    public static NetworkData NetData { get; } = new();
    public static UserData User => NetData.User;
}
