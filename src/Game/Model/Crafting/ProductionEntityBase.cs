namespace Game.Model;

/// <summary>Something that crafting uses up or makes.</summary>
public class ProductionEntityBase
{
}
