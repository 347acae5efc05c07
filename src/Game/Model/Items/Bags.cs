namespace Game.Model;

/// <summary>How much a hero can carry, and what more room costs.</summary>
public static class Bags
{
    public const int MostGold = 999_999_999, MostSlots = 999, SlotsInStep = 10, CashForStep = 100;

    /// <summary>So many things are sold or taken apart at once at most.</summary>
    public const int MostAtOnce = 100;

    public static bool HasRoomForGold(int gold, long gain) => gold + gain <= MostGold;

    /// <summary>The last step may bring fewer slots than the others.</summary>
    public static int SlotsAfter(int slots, int steps) => (int)Math.Min(MostSlots, slots + (long)steps * SlotsInStep);

    public static int StepsLeft(int slots) => Math.Max(0, (MostSlots - slots + SlotsInStep - 1) / SlotsInStep);
}
