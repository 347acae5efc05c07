using Rules.Tables;

namespace Server.Deeds;

/// <summary>How often a hero has done each thing in all its life.</summary>
sealed class Tally
{
    public Dictionary<string, int> Counts = [];

    /// <param name="reference">Only with this stage, piece or material; 0 for any.</param>
    /// <param name="region">Only in that part of Zarn.</param>
    public int this[AchieveType deed, uint reference = 0, AchieveSubType region = AchieveSubType.NONE]
    {
        get => Counts.GetValueOrDefault(Key(deed, reference, region));
        set => Counts[Key(deed, reference, region)] = value;
    }

    static string Key(AchieveType deed, uint reference, AchieveSubType region)
    {
        if (reference != 0)
            return $"{deed} {reference}";
        return region != AchieveSubType.NONE ? $"{deed} {region}" : $"{deed}";
    }
}
