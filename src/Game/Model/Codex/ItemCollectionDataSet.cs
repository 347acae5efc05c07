using Game.Tables;

namespace Game.Model;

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

    /// <summary>The server keeps it from the players for now.</summary>
    public bool IsHidden { get; internal set; }

    internal void Add(ItemEquipInfo row) => DataList.Add(new()
    {
        ItemID = row.m_uID, AttributeID = row.m_uItemAttributeTIDRef, iconPath = row.m_szIcon, eGradeType = row.m_eGrade,
        eAttribute = row.m_eAttribute,
        SetName = GetSetName(row.m_eAttribute, VezTemplateManager.itemAttribute.FindContext(row.m_uItemAttributeTIDRef)?.m_uNameStringTIDRef),
    });

    internal void Add(ItemCostumeInfo row) => DataList.Add(new()
    {
        ItemID = row.m_uID, AttributeID = row.m_uItemCostumeAttributeTIDRef, iconPath = row.m_szIcon, eGradeType = row.m_eGrade,
        eAttribute = row.m_eItemAttribute,
        SetName = GetSetName(row.m_eItemAttribute,
            VezTemplateManager.ItemCostumeAttribute.Collection.GetValueOrDefault(row.m_uItemCostumeAttributeTIDRef)?.m_uNameStringTIDRef),
    });

    static string GetSetName(ItemAttribute attribute, uint? name) =>
        attribute == ItemAttribute.SET && name != null ? TemplateExtension.GetText(name.Value) : "";

    public void AddCollection(int collectIndex) => DataList.Find(entry => entry.ItemID == (uint)collectIndex)?.IsGet = true;
}
