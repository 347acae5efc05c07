using Rules.Tables;

namespace Rules.Model;

/// <summary>How one part of a hero's model looks.</summary>
public sealed class OutfitData
{
    /// <summary>From a slot of equipment to that of the costume that covers it.</summary>
    public const int ToCostumes = ItemEquipSlotType.COSTUME_WEAPON - ItemEquipSlotType.WEAPON;

    public uint Id;
    public ItemType ItemType;
    public ItemEquipSlotType EquipSlot;
    public CharacterConstant Character;
    public string ModelPath;
    public int AddModelFile;
    public string TexturePath;

    public OutfitData(ItemEquipInfo row)
    {
        Id = row.m_uID;
        ItemType = row.m_eSubClass;
        EquipSlot = row.m_eEquipSlot;
        Character = row.m_eCharacter;
        ModelPath = row.m_szModelFile;
        AddModelFile = row.m_iAddModelFile;
        TexturePath = row.m_szTextureName;
    }

    public OutfitData(ItemCostumeInfo row)
    {
        Id = row.m_uID;
        ItemType = row.m_eSubClass;
        EquipSlot = row.m_eEquipSlot;
        Character = row.m_eCharacter;
        ModelPath = row.m_szModelFile;
        AddModelFile = row.m_iAddModelFile;
        TexturePath = row.m_szTextureName;
    }

    /// <summary>The look of a row; none if that slot shows nothing, or has no such row.</summary>
    public static OutfitData? Find(ItemEquipSlotType slot, uint id)
    {
        if (GetOutfitSlotType(slot) == OutfitSlot.None)
            return null;
        if (slot < ItemEquipSlotType.COSTUME_WEAPON)
        {
            var gear = VezTemplateManager.ItemEquip.FindContext(id);
            return gear?.m_eEquipSlot == slot ? new(gear) : null;
        }
        var costume = VezTemplateManager.ItemCostume.FindContext(id);
        return costume?.m_eEquipSlot == slot ? new(costume) : null;
    }

    /// <summary>What every such hero wears where it wears nothing.</summary>
    public static OrderedDictionary<OutfitSlot, OutfitData> OwnOf(CharacterConstant hero)
    {
        var outfits = new OrderedDictionary<OutfitSlot, OutfitData>();
        for (var slot = OutfitSlot.Weapon; slot <= OutfitSlot.Shoes; slot++)
            if (VezTemplateManager.PC.GetBaseEquipInfo(hero, GetEquipSlotEquipType(slot)) is { } row)
                outfits[slot] = new(row);
        return outfits;
    }

    /// <summary>Clothes are cut for the bones of one hero.</summary>
    public bool Fits(CharacterConstant hero) => Character == hero || Character == CharacterConstant.ALL;

    public bool IsCostume => EquipSlot >= ItemEquipSlotType.COSTUME_WEAPON;

    /// <summary>The slot of the gear that shows on a part of the model.</summary>
    public static ItemEquipSlotType GetEquipSlotEquipType(OutfitSlot slot) =>
        slot is >= OutfitSlot.Weapon and <= OutfitSlot.Shoes ? (ItemEquipSlotType)slot : ItemEquipSlotType.NONE;

    /// <summary>The slot of the costume that covers a part of the model.</summary>
    public static ItemEquipSlotType GetEquipSlotCostumeType(OutfitSlot slot) =>
        GetEquipSlotEquipType(slot) is not ItemEquipSlotType.NONE and var gear
            ? gear + ToCostumes
            : ItemEquipSlotType.NONE;

    /// <summary>What a slot of equipment or of costumes shows on; None for rings and the like.</summary>
    public static OutfitSlot GetOutfitSlotType(ItemEquipSlotType slot) => slot switch
    {
        >= ItemEquipSlotType.WEAPON and <= ItemEquipSlotType.SHOES => (OutfitSlot)slot,
        >= ItemEquipSlotType.COSTUME_WEAPON and <= ItemEquipSlotType.COSTUME_SHOES => (OutfitSlot)(slot - ToCostumes),
        _ => OutfitSlot.None,
    };
}
