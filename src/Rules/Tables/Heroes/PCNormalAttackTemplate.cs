/*
 * Turns flat rows into one array of attack steps for each sheet name. LoadBinFile groups the rows
 * by that name and stores each group through AddPcNatkContext; GetPcNatkContext then hands out the
 * stored array itself, so a change to it is seen by all who hold it.
 */
namespace Rules.Tables;

/// <summary>The steps of normal attacks, by the sheet name of who does them.</summary>
public sealed class PCNormalAttackTemplate : BaseTemplate
{
    sealed class Line
    {
        /// <summary>
        /// Not used for ordering: steps keep the order of their rows in the file.
        /// </summary>
        public int iNumber;
        public string szSheetName = "";
        public PcNatkContext Step = new();
    }

    readonly Dictionary<string, PcNatkContext[]> m_dicPcNatkTemplate = [];

    public Dictionary<string, PcNatkContext[]> Collection => m_dicPcNatkTemplate;

    public override Type RowType => typeof(Line);

    public override eTemplateType GetTemplateType() => eTemplateType.ePCNormalAttack;

    public override void Clear() => m_dicPcNatkTemplate.Clear();

    public override bool IsEmpty() => m_dicPcNatkTemplate.Count == 0;

    /// <summary>
    /// A missing name is only logged for debugging, so callers must handle null.
    /// </summary>
    public PcNatkContext[]? GetPcNatkContext(string szObjName)
    {
        if (m_dicPcNatkTemplate.TryGetValue(szObjName, out var steps))
            return steps;
        VezLogManager.Debug("cPcNatkContext is null {0}", szObjName);
        return null;
    }

    /// <summary>
    /// The first array stored under a name stays; a later one for that name is dropped silently, as
    /// is null.
    /// </summary>
    public void AddPcNatkContext(string szObjName, PcNatkContext[]? cPcNatkContext)
    {
        if (cPcNatkContext != null)
            m_dicPcNatkTemplate.TryAdd(szObjName, cPcNatkContext);
    }

    protected override void LoadBinFile()
    {
        if (IsEmpty())
            foreach (var sheet in ReadRows<Line>(BinLoader.GetTemplateBytes(FileName)).GroupBy(line => line.szSheetName))
                AddPcNatkContext(sheet.Key, [.. sheet.Select(line => line.Step)]);
    }
}
