namespace Game.Model;

/// <summary>The options, kept on this device.</summary>
public sealed class GameOptionData
{
}
