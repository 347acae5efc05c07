using Rules.Tables;

namespace Server.Deeds;

/// <summary>Something to be given, as tables name it.</summary>
/// <param name="Id">Its row; of money, the kind.</param>
/// <param name="Amount">Of things that come one by one, 0 is one.</param>
readonly record struct Reward(RewardType Type, uint Id, int Amount)
{
    public static Reward Money(MoneyType type, int amount) => new(RewardType.MONEY, (uint)type, amount);

    public static Reward Material(uint id, int amount) => new(RewardType.MATERIAL, id, amount);

    /// <summary>Whether each piece takes a place in a bag.</summary>
    public bool IsThing() =>
        Type is RewardType.ITEMEQUIP or RewardType.ITEMCOSTUME or RewardType.ITEMRUNE or RewardType.ITEMCORE;

    public int Pieces() => IsThing() ? Math.Max(1, Amount) : 0;

    /// <summary>Whether there is nothing to give: tables leave rewards open that way.</summary>
    public bool IsNothing() => Type == RewardType.NONE || Id == 0 || !IsThing() && Amount <= 0;
}
