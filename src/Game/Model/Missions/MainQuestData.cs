namespace Game.Model;

/// <summary>The task that leads a player through the game.</summary>
public sealed class MainQuestData : BaseNetData
{
}
