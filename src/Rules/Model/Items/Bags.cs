using Rules.Tables;

namespace Rules.Model;

/// <summary>How much a hero can carry, and what more room costs.</summary>
public static class Bags
{
    public const int MostGold = TemplateExtension.MostGold, MostSlots = 999, SlotsInStep = 10, CashForStep = 100;

    /// <summary>So many things are sold or taken apart at once at most.</summary>
    public const int MostAtOnce = 100, MostStacksAtOnce = 20;

    public static bool HasRoomForGold(int gold, long gain) => gold + gain <= MostGold;

    /// <summary>The last step may bring fewer slots than the others.</summary>
    public static int SlotsAfter(int slots, int steps) => (int)Math.Min(MostSlots, slots + (long)steps * SlotsInStep);

    /// <summary>The room that opening so many boxes takes; NONE stands for every bag. None if they need no room.</summary>
    public static (RewardType Bag, int Slots)? RoomToOpen(MaterialSubType box, int count) => box switch
    {
        MaterialSubType.RANDOM_BOX_EQUIP => (RewardType.ITEMEQUIP, count),
        MaterialSubType.RANDOM_BOX_COSTUME => (RewardType.ITEMCOSTUME, count),
        MaterialSubType.RANDOM_BOX_RUNE => (RewardType.ITEMRUNE, count),
        MaterialSubType.RANDOM_BOX_CORE => (RewardType.ITEMCORE, count),
        MaterialSubType.RANDOM_BOX_STORAGE => (RewardType.NONE, SlotsInStep),
        _ => null,
    };

    public static int StepsLeft(int slots) => Math.Max(0, (MostSlots - slots + SlotsInStep - 1) / SlotsInStep);
}
