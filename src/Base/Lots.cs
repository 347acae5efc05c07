namespace Base;

/// <summary>
/// Draws what is only said or seen: never the same twice running. The <see cref="Dice"/> of a fight don't notice.
/// </summary>
public static class Lots
{
    static readonly Dictionary<string, uint> last = [];

    /// <summary>One of the ids, each with its chance beside the others; 0 if there are none.</summary>
    /// <param name="pot">What they are for. Each pot remembers its own last draw.</param>
    /// <param name="lots">The id 0 stands for nothing, and may follow itself.</param>
    public static uint Draw(string pot, IEnumerable<(uint Id, int Chance)> lots)
    {
        var all = lots.ToList();
        var before = last.GetValueOrDefault(pot);
        if (all.Exists(lot => lot.Id != before))
            all.RemoveAll(lot => lot.Id == before && before != 0);
        var left = Random.Shared.Next(Math.Max(1, all.Sum(lot => lot.Chance)));
        foreach (var (id, chance) in all)
        {
            left -= chance;
            if (left >= 0)
                continue;
            if (id != 0)
                last[pot] = id;
            return id;
        }
        return 0;
    }
}
