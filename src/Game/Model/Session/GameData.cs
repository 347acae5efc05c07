namespace Game.Model;

/// <summary>What is going on since the player signed in: what is played, picked and new.</summary>
public sealed class GameData
{
}
