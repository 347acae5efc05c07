namespace Game.Model;

/// <summary>Hours in which a kind of play gives more.</summary>
public sealed class HotTimeEvent : BaseNetData
{
}
