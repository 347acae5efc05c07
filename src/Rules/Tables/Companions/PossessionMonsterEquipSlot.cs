/*
 * Lists the equipment slots, with NONE as the value of an unset field.
 */
namespace Rules.Tables;

public enum PossessionMonsterEquipSlot
{
    NONE = 0,
    POSSESSION_WEAPON = 1,
    POSSESSION_ARMOR = 2,
    POSSESSION_ACCESSORY = 3,
}
