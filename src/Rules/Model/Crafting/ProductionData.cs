using Rules.Tables;

namespace Rules.Model;

/// <summary>One recipe.</summary>
public sealed class ProductionData(ManufactureInfo info)
{
    const int MostOfNothing = 99;

    public readonly ManufactureInfo Info = info;

    /// <summary>What the recipe makes.</summary>
    public readonly ProductionEntityBase MakeItemEntity = ProductionEntityBase.CreateMaterialEntity(
        info.m_uOutputReferenceTIDRef, (CraftMaterialTableType)info.m_eCraftOutputTableType);

    /// <summary>What the recipe takes each time.</summary>
    public IEnumerable<ProductionEntityBase> Materials => Slots.OfType<ProductionEntityBase>();

    /// <summary>The three places for materials; null where one is empty.</summary>
    public ProductionEntityBase?[] Slots => field ??=
    [
        Slot(Info.m_uMaterialReferenceTIDRef1, Info.m_eCraftMaterialTableType1, Info.m_iMaterialValue1),
        Slot(Info.m_uMaterialReferenceTIDRef2, Info.m_eCraftMaterialTableType2, Info.m_iMaterialValue2),
        Slot(Info.m_uMaterialReferenceTIDRef3, Info.m_eCraftMaterialTableType3, Info.m_iMaterialValue3),
    ];

    public bool MakesGear => Info.m_eCraftOutputTableType == CraftOutputTableType.ITEMEQUIP;

    /// <summary>
    /// Gear, and what may fail, is made one by one; all else for as long as its materials and sums last, or a while if
    /// it takes none.
    /// </summary>
    public int MostAtOnce
    {
        get
        {
            if (MakesGear || Info.m_fChance < 1)
                return 1;
            if (!Materials.Any())
                return MostOfNothing;
            return int.MaxValue / Math.Max(Info.m_iCraftGold, Materials.Max(material => material.NeedCount));
        }
    }

    public uint ID => Info.m_uID;

    public uint ProductionItemID => Info.m_uOutputReferenceTIDRef;

    /// <summary>Whether it makes a set piece or a unique one.</summary>
    public ItemAttribute attribute =>
        Info.m_eCraftMainType is CraftMainType.WEAPON or CraftMainType.ARMOR or CraftMainType.ACCESSORY
        && VezTemplateManager.ItemEquip.GetEquipItemSet(ProductionItemID) is { } set
            ? set.m_eAttribute
            : ItemAttribute.NORMAL;

    static ProductionEntityBase? Slot(uint id, CraftMaterialTableType kind, int count) =>
        id != 0 && count > 0 && ProductionEntityBase.CreateMaterialEntity(id, kind, count) is { ID: not 0 } material
            ? material
            : null;
}
