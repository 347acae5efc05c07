using Rules.Tables;

namespace Rules.Model;

/// <summary>Something that crafting uses up or makes: a piece of equipment or what lies in the storage box.</summary>
public sealed class ProductionEntityBase
{
    /// <summary>Its row; 0 when no table knows it, and then nothing is needed of it.</summary>
    public uint ID { get; private init; }

    /// <summary>The row that says where it is found.</summary>
    public uint RootInfoID { get; private init; }

    public uint NameStringId { get; private init; }

    public string Name => NameStringId == 0 ? "" : TemplateExtension.GetText(NameStringId);

    public uint InfoStringId { get; private init; }

    public string InfoText => InfoStringId == 0 ? "" : TemplateExtension.GetText(InfoStringId);

    public string IconPath { get; private init; } = "";

    public GradeType Grade { get; private init; }

    public ItemAttribute Attribute { get; private init; } = ItemAttribute.NORMAL;

    /// <summary>For one craft; 0 for what is made.</summary>
    public int NeedCount { get; private init; }

    public CraftMaterialTableType TableType { get; private init; }

    public static ProductionEntityBase CreateMaterialEntity(uint id, CraftMaterialTableType eType, int needCount = 0)
    {
        if (eType == CraftMaterialTableType.ITEMEQUIP)
            return VezTemplateManager.ItemEquip.FindContext(id) is { } item ? OfGear(item, needCount) : new();
        if (eType == CraftMaterialTableType.NONE || VezTemplateManager.Storage.FindContext(id) is not { } row)
            return new();
        return new()
        {
            ID = id, TableType = eType, NeedCount = needCount, RootInfoID = row.m_uMaterialRootTIDRef,
            NameStringId = row.m_uNameStringTIDRef, InfoStringId = row.m_uInfoStringTIDRef, IconPath = row.m_szIcon,
            Grade = eType switch
            {
                CraftMaterialTableType.COREENCHANTMATERIAL => GradeType.GRADE_NORMAL,
                CraftMaterialTableType.RANDOM_BOX => GradeType.NONE,
                _ => row.m_eGrade,
            },
        };
    }

    static ProductionEntityBase OfGear(ItemEquipInfo item, int needCount) => new()
    {
        ID = item.m_uID, TableType = CraftMaterialTableType.ITEMEQUIP, NeedCount = needCount,
        RootInfoID = item.m_uMaterialRootTIDRef, NameStringId = item.m_uNameStringTIDRef, IconPath = item.m_szIcon,
        Grade = item.m_eGrade, Attribute = item.m_eAttribute,
    };
}
