using Rules.Tables;

namespace Rules.Model;

/// <summary>How far a hero is in one of the three regions of the Zarn dungeon.</summary>
public sealed class ZarnCategory_Info(OvrinCommon.ZarnCategory_Info record) : BaseNetData
{
    const int Levels = 3;

    public int ZarnCategory = record.ZarnCategory;

    /// <summary>The stage that was cleared last; 0 until one is.</summary>
    public int LatestZarnID;
    public int HellPoint = record.HellPoint;

    /// <summary>Stars by difficulty: the number of a <see cref="ZarnLevel"/> less 1.</summary>
    public readonly int[] NormalStarList = Take(record.NormalStarList);
    public readonly int[] HellStarList = Take(record.HellStarList);

    /// <summary>How many of the three star rewards were taken, by difficulty.</summary>
    public readonly int[] NormalStarReceiveCountList = Take(record.NormalStarReceiveCountList);
    public readonly int[] HellStarReceiveCountList = Take(record.HellStarReceiveCountList);

    static int[] Take(IList<int> values)
    {
        var taken = new int[Levels];
        Replace(taken, values);
        return taken;
    }

    /// <summary>Puts new values over the old ones, as many as there are.</summary>
    internal static void Replace(int[] old, IList<int> values)
    {
        for (var i = 0; i < Math.Min(old.Length, values.Count); i++)
            old[i] = values[i];
    }
}
