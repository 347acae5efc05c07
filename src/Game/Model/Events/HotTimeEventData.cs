namespace Game.Model;

/// <summary>The hot times of every kind of play.</summary>
public sealed class HotTimeEventData
{
}
