/*
 * Wraps one recipe row: the product entity is built once, on construction, while the ids and the
 * attribute are read at each access. Only weapons, armour and accessories are looked up among the
 * sets; the rest count as NORMAL.
 */
using Game.Tables;

namespace Game.Model;

/// <summary>One recipe.</summary>
public sealed class ProductionData(ManufactureInfo info)
{
    public readonly ManufactureInfo Info = info;

    /// <summary>What it makes.</summary>
    public readonly ProductionEntityBase MakeItemEntity =
        ProductionEntityBase.Create(info.m_uOutputReferenceTIDRef, (CraftMaterialTableType)info.m_eCraftOutputTableType);

    public uint ID => Info.m_uID;

    /// <summary>
    /// The id of the product, not of the recipe; the set lookup uses it as its key.
    /// </summary>
    public uint ProductionItemID => Info.m_uOutputReferenceTIDRef;

    /// <summary>Whether it makes a set piece or a unique one.</summary>
    public ItemAttribute attribute =>
        Info.m_eCraftMainType is CraftMainType.WEAPON or CraftMainType.ARMOR or CraftMainType.ACCESSORY
        && VezTemplateManager.ItemEquip.GetEquipItemSet(ProductionItemID) is { } set ? set.m_eAttribute : ItemAttribute.NORMAL;
}
