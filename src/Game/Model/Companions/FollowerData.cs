namespace Game.Model;

/// <summary>One follower of the game, summoned or not.</summary>
public sealed class FollowerData : BaseEntity
{
    public override long IDX => 0;

    public override uint TID => 0;
}
