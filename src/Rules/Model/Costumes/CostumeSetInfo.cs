using Rules.Tables;

namespace Rules.Model;

/// <summary>How many costumes of a set are worn.</summary>
sealed class CostumeSetInfo(ItemCostumeAttributeInfo data)
{
    public readonly ItemCostumeAttributeInfo data = data;
    public int Count;
}
