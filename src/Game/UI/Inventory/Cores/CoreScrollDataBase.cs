using Rules.Model;

namespace Game.UI.Inventory;

/// <summary>The tabs of the list of cores. Those of cores have the numbers of their slots.</summary>
public enum CoreScrollItemType
{
    NONE = 0,
    WEAPON = 1,
    ARMOR = 2,
    ACCESSORY = 3,
    Material = 4,
}

/// <summary>An entry of the list of cores: a core, or a stack of stones.</summary>
public sealed record CoreScrollDataBase(Core? CoreData, ItemCoreEnchantMaterial? StoneData)
{
    public static CoreScrollDataBase Create(Core core) => new(core, null);

    public static CoreScrollDataBase Create(ItemCoreEnchantMaterial stone) => new(null, stone);
}
