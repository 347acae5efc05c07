using Engine.Core;
using Rules.Tables;

namespace Game.UI.Framework;

public static class AttributeUtil
{
    /// <summary>The mark of what belongs to a set, or of what is unique.</summary>
    public static void SetAttributeLight(ItemAttribute attribute, GameObject? imgSet, GameObject? imgUnique)
    {
        imgSet.Show(attribute == ItemAttribute.SET);
        imgUnique.Show(attribute >= ItemAttribute.UNIQUE);
    }
}
