/*
 * Keeps the level rows in one list for each LevelType and finds them by position. LoadBinFile
 * reads the file once, works out the running experience, hands each row to AddToCollection and
 * sorts the lists at the end. The lookups rely on levels that run from 1 without gaps, because
 * level n is taken from index n - 1. Clear has to come before another load, since a filled table
 * is not read again.
 */
namespace Rules.Tables;

/// <summary>What each level asks and gives. Behind the last character level come the master levels.</summary>
public sealed class PCLevelTemplate : BaseTemplate
{
    readonly Dictionary<LevelType, List<PCLevelInfo>> m_dicCollection = [];

    public override Type RowType => typeof(PCLevelInfo);

    public override eTemplateType GetTemplateType() => eTemplateType.ePCLevel;

    public override void Clear() => m_dicCollection.Clear();

    public override bool IsEmpty() => m_dicCollection.Count == 0;

    /// <summary>
    /// The number of rows, which is the highest level only while no level is missing or doubled; 0
    /// for a type without rows.
    /// </summary>
    public int GetMaxLv(LevelType type) => m_dicCollection.TryGetValue(type, out var levels) ? levels.Count : 0;

    public PCLevelInfo? GetPCLevelInfo(LevelType type, int level) =>
        level >= 1 && level <= GetMaxLv(type) ? m_dicCollection[type][level - 1] : null;

    /// <summary>A hero at the last character level stands at its master level.</summary>
    public PCLevelInfo? GetPCLevelInfo(int level, int masterLevel) =>
        level >= 1 && level < GetMaxLv(LevelType.CHARACTER)
            ? GetPCLevelInfo(LevelType.CHARACTER, level)
            : GetPCLevelInfo(LevelType.MASTER, masterLevel);

    /// <summary>
    /// Appends without sorting, so rows added after the load must come in the order of their
    /// levels.
    /// </summary>
    public void AddToCollection(PCLevelInfo level)
    {
        if (!m_dicCollection.TryGetValue(level.m_eLevelType, out var levels))
            m_dicCollection[level.m_eLevelType] = levels = [];
        levels.Add(level);
    }

    protected override void LoadBinFile()
    {
        if (!IsEmpty())
            return;
        // The sum runs in file order across both level types and is not reset between them. Rows
        // asking 100, 150 and 200 get totals of 0, 100 and 250.
        var total = 0L;
        foreach (var row in ReadRows<PCLevelInfo>(BinLoader.GetTemplateBytes(FileName)))
        {
            row.m_lNeedExpTotal = total;
            total += row.m_uiNextExp;
            AddToCollection(row);
        }
        // Sorting comes after the totals are set, so it changes the positions for lookup but not
        // the sums.
        foreach (var levels in m_dicCollection.Values)
            levels.Sort((a, b) => a.m_iLevel - b.m_iLevel);
    }
}
