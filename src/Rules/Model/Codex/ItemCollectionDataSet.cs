using Rules.Tables;

namespace Rules.Model;

/// <summary>One line of the codex.</summary>
public sealed class ItemCollectionDataSet
{
    /// <summary>An item or a costume that a hero can have had.</summary>
    public sealed class ItemCollectionData
    {
        public required uint ItemID { get; init; }

        /// <summary>The row of its set.</summary>
        public required uint AttributeID { get; init; }

        public required string iconPath { get; init; }

        public required GradeType eGradeType { get; init; }

        public required ItemAttribute eAttribute { get; init; }

        /// <summary>The hero has had it.</summary>
        public bool IsGet { get; set; }

        /// <summary>"" for what belongs to no set.</summary>
        public required string SetName { get; init; }
    }

    public List<ItemCollectionData> DataList { get; } = [];

    /// <summary>The server keeps this line from the players for now.</summary>
    public bool IsHidden { get; internal set; }

    public ItemCollectionDataSet() { }

    /// <summary>A line as the codex's table has it. Empty places, and ids that no table has, are left out.</summary>
    public ItemCollectionDataSet(CodexInfo line)
    {
        uint[] ids =
        [
            line.m_uItemEquipCostumeTIDRef1, line.m_uItemEquipCostumeTIDRef2, line.m_uItemEquipCostumeTIDRef3, line.m_uItemEquipCostumeTIDRef4,
            line.m_uItemEquipCostumeTIDRef5, line.m_uItemEquipCostumeTIDRef6, line.m_uItemEquipCostumeTIDRef7, line.m_uItemEquipCostumeTIDRef8,
        ];
        foreach (var id in ids.Where(id => id != 0 && line.m_eCodexType != CodexType.NONE))
        {
            if (line.m_eCodexType == CodexType.COSTUME && VezTemplateManager.ItemCostume.FindContext(id) is { } costume)
                Add(costume);
            else if (line.m_eCodexType != CodexType.COSTUME && VezTemplateManager.ItemEquip.FindContext(id) is { } item)
                Add(item);
        }
    }

    internal void Add(ItemEquipInfo row) => DataList.Add(CreateItemEquipCollectionData(row));

    internal void Add(ItemCostumeInfo row) => DataList.Add(CreateCostumeCollectionData(row));

    static ItemCollectionData CreateItemEquipCollectionData(ItemEquipInfo row)
    {
        var set = VezTemplateManager.itemAttribute.FindContext(row.m_uItemAttributeTIDRef);
        return new()
        {
            ItemID = row.m_uID, iconPath = row.m_szIcon, eGradeType = row.m_eGrade, eAttribute = row.m_eAttribute,
            AttributeID = row.m_uItemAttributeTIDRef, SetName = GetSetName(row.m_eAttribute, set?.m_uNameStringTIDRef),
        };
    }

    static ItemCollectionData CreateCostumeCollectionData(ItemCostumeInfo row)
    {
        var set = VezTemplateManager.ItemCostumeAttribute.Collection.GetValueOrDefault(row.m_uItemCostumeAttributeTIDRef);
        return new()
        {
            ItemID = row.m_uID, iconPath = row.m_szIcon, eGradeType = row.m_eGrade, eAttribute = row.m_eItemAttribute,
            AttributeID = row.m_uItemCostumeAttributeTIDRef, SetName = GetSetName(row.m_eItemAttribute, set?.m_uNameStringTIDRef),
        };
    }

    static string GetSetName(ItemAttribute attribute, uint? name) =>
        attribute == ItemAttribute.SET && name != null ? TemplateExtension.GetText(name.Value) : "";

    public void AddCollection(int collectIndex) =>
        DataList.Find(entry => entry.ItemID == (uint)collectIndex)?.IsGet = true;
}
