namespace Game.Model;

/// <summary>One possession spirit of the game, summoned or not.</summary>
public sealed class PossessionData : BaseEntity
{
    public override long IDX => 0;

    public override uint TID => 0;
}
