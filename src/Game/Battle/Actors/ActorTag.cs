namespace Game.Battle;

/// <summary>The tags of actors' objects, which say on whose side they are.</summary>
public static class ActorTag
{
    /// <summary>The player's own hero, partner and spirit.</summary>
    public const string Pc = "Pc";

    /// <summary>Heroes of others: allies, and opponents.</summary>
    public const string PcBot = "PcBot", PcBotE = "PcBotE";

    public const string Mob = "Mob", Follower = "Follower";
}
