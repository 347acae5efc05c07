namespace Rules.Model;

/// <summary>The parts of a hero's model that what is worn changes.</summary>
public enum OutfitSlot
{
    None = 0,
    Weapon = 1,
    Helmet = 2,
    Armor = 3,
    Gloves = 4,
    Shoes = 5,
}
