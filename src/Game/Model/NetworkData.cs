namespace Game.Model;

/// <summary>What the game servers told: the account with its heroes, the clock, the chat.</summary>
public sealed class NetworkData
{
    public UserData User { get; private set; } = new();
}
