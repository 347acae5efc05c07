/*
 * Holds sets and unique items with the bonuses of wearing them, by id. Gear points here through
 * m_uItemAttributeTIDRef, and GetEquipItemSet follows that link with FindContext. The rows are
 * read once and stay until Clear.
 */
namespace Rules.Tables;

/// <summary>A set or a unique item: what wearing so many of its pieces gives.</summary>
public sealed class ItemAttributeInfo
{
    /// <summary>
    /// One bonus: an option with its value, and ids of terms, a condition and a skill.
    /// </summary>
    public sealed class Option
    {
        /// <summary>Pieces that must be worn.</summary>
        public int m_iNeedNum;
        public uint m_uStringTiDRef;
        public OptionType m_eOption;
        public float m_fOptionValue;
        public uint m_uTermsOptionTIDRef;
        public uint m_uConditionTIDRef;
        public uint m_uSkillTIDRef;
        public GrowthOption m_eSkillGrowthOption;
        public float m_fSkillGowthValue;
    }

    public uint m_uID;
    public GradeType m_eGrade;
    public ItemAttribute m_eAttribute;
    public uint m_uNameStringTIDRef;
    /// <summary>The kinds of items that make up the set.</summary>
    [Count(8)] public List<ItemType> m_eGroup = new(8);
    /// <summary>
    /// A new row starts with four blank options, so an entry being there doesn't mean that it gives
    /// anything.
    /// </summary>
    [Count(4)] public List<Option> m_Options = [new(), new(), new(), new()];
}

public sealed class ItemAttributeTemplate : BaseTemplate
{
    readonly OrderedDictionary<uint, ItemAttributeInfo> m_dicItemAttribute = [];

    public OrderedDictionary<uint, ItemAttributeInfo> Collection => m_dicItemAttribute;

    public override Type RowType => typeof(ItemAttributeInfo);

    public override eTemplateType GetTemplateType() => eTemplateType.eitemAttribute;

    public override void Clear() => m_dicItemAttribute.Clear();

    public override bool IsEmpty() => m_dicItemAttribute.Count == 0;

    /// <summary>
    /// Null for an unknown id.
    /// </summary>
    public ItemAttributeInfo? FindContext(uint uiTID) => m_dicItemAttribute.GetValueOrDefault(uiTID);

    protected override void LoadBinFile()
    {
        // Without this check a repeated load would add each row a second time.
        if (IsEmpty())
            foreach (var row in ReadRows<ItemAttributeInfo>(BinLoader.GetTemplateBytes(FileName)))
                AddByKey(m_dicItemAttribute, row.m_uID, row);
    }
}
