namespace Game.Model;

/// <summary>A follower that a hero has summoned.</summary>
public sealed class Follower : BaseNetData
{
}
