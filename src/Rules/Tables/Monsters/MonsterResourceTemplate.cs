/*
 * Keeps the monster rows by id, in an ordered dictionary that LoadBinFile fills from the table's
 * file and the lookups read.
 */
namespace Rules.Tables;

public sealed class MonsterResourceTemplate : BaseTemplate
{
    /// <summary>
    /// Sets both the array length and the Count attribute of the skills in MonsterResInfo.
    /// </summary>
    public const int m_iMaxSkillCount = 10;

    readonly OrderedDictionary<uint, MonsterResInfo> m_dicMonsterTemplate = [];

    public OrderedDictionary<uint, MonsterResInfo> Collection => m_dicMonsterTemplate;

    public override Type RowType => typeof(MonsterResInfo);

    public override eTemplateType GetTemplateType() => eTemplateType.eMonsterResource;

    public override void Clear() => m_dicMonsterTemplate.Clear();

    public override bool IsEmpty() => m_dicMonsterTemplate.Count == 0;

    /// <summary>
    /// Asks without the error that GetMonsterResInfo logs for a missing id.
    /// </summary>
    public bool HasMonsterResInfo(uint uID) => m_dicMonsterTemplate.ContainsKey(uID);

    /// <summary>The row; none and an error in the log if there isn't one.</summary>
    public MonsterResInfo? GetMonsterResInfo(uint uID)
    {
        if (m_dicMonsterTemplate.TryGetValue(uID, out var row))
            return row;
        VezLogManager.Error("Monster Check {0}", uID);
        return null;
    }

    protected override void LoadBinFile()
    {
        // A filled table isn't read again, so a reload needs Clear first.
        if (IsEmpty())
            foreach (var row in ReadRows<MonsterResInfo>(BinLoader.GetTemplateBytes(FileName)))
                AddByKey(m_dicMonsterTemplate, row.m_uiID, row);
    }
}
