using Game.Tables;

namespace Game.Model;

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
        (Id, ItemType, EquipSlot, Character) = (row.m_uID, row.m_eSubClass, row.m_eEquipSlot, row.m_eCharacter);
        (ModelPath, AddModelFile, TexturePath) = (row.m_szModelFile, row.m_iAddModelFile, row.m_szTextureName);
    }

    public OutfitData(ItemCostumeInfo row)
    {
        (Id, ItemType, EquipSlot, Character) = (row.m_uID, row.m_eSubClass, row.m_eEquipSlot, row.m_eCharacter);
        (ModelPath, AddModelFile, TexturePath) = (row.m_szModelFile, row.m_iAddModelFile, row.m_szTextureName);
    }

    /// <summary>What a slot of equipment or of costumes shows on; None for rings and the like.</summary>
    public static OutfitSlot SlotOf(ItemEquipSlotType slot) => slot switch
    {
        >= ItemEquipSlotType.WEAPON and <= ItemEquipSlotType.SHOES => (OutfitSlot)slot,
        >= ItemEquipSlotType.COSTUME_WEAPON and <= ItemEquipSlotType.COSTUME_SHOES => (OutfitSlot)(slot - ToCostumes),
        _ => OutfitSlot.None,
    };
}
