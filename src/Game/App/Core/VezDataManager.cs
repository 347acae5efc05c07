using Game.Model;

namespace Game.App;

/// <summary>The way to the player's data. It is there even where no game runs around it.</summary>
public sealed class VezDataManager : MonoSingleton<VezDataManager>
{
    public static GameData GameData { get; } = new();
    public static GameOptionData Option { get; } = new();
    public static NetworkData NetData { get; } = new();
    public static UserData User => NetData.User;
}
