/*
 * Loads the character rows once and keeps them by m_uID in the order in which they were added.
 * Other code finds a row by id or walks over the table directly with foreach, which GetEnumerator
 * makes possible.
 */
namespace Rules.Tables;

/// <summary>The playable characters, by their <see cref="CharacterConstant"/>.</summary>
public sealed class PCTemplate : BaseTemplate
{
    readonly OrderedDictionary<uint, PCInfo> m_dicPC = [];

    public override Type RowType => typeof(PCInfo);

    public override eTemplateType GetTemplateType() => eTemplateType.ePC;

    public override void Clear() => m_dicPC.Clear();

    public override bool IsEmpty() => m_dicPC.Count == 0;

    /// <summary>
    /// Null for an unknown id, without a log entry.
    /// </summary>
    public PCInfo? GetPCInfo(uint uiID) => m_dicPC.GetValueOrDefault(uiID);

    public bool Contains(uint uiPCID) => m_dicPC.ContainsKey(uiPCID);

    public OrderedDictionary<uint, PCInfo>.Enumerator GetEnumerator() => m_dicPC.GetEnumerator();

    public void AddToCollection(PCInfo hero) => AddByKey(m_dicPC, hero.m_uID, hero);

    protected override void LoadBinFile()
    {
        // The check keeps a second load from adding the same rows again; call Clear first to read
        // anew.
        if (IsEmpty())
            foreach (var row in ReadRows<PCInfo>(BinLoader.GetTemplateBytes(FileName)))
                AddToCollection(row);
    }
}
