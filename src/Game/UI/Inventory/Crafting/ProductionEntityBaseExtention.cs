using Engine.UI;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Inventory;

/// <summary>What the hero has of something that a recipe takes.</summary>
public static class ProductionEntityBaseExtention
{
    /// <summary>How much the hero has of it; of gear, also the pieces that are worn or locked.</summary>
    public static int GetMaterialCount(this ProductionEntityBase entity) => entity.TableType == CraftMaterialTableType.ITEMEQUIP
        ? MyHero.GetItemCount(entity.ID)
        : MyHero.GetMaterialCount(entity.ID);

    public static bool IsNeedCountMaterial(this ProductionEntityBase entity, int makeCount) =>
        entity.GetMaterialCount() >= makeCount * entity.NeedCount;

    /// <summary>"7/6", in the colour of enough or of too little.</summary>
    public static void SetMaterialCount(this ProductionEntityBase entity, Text label, int makeCount)
    {
        label.Value = $"{entity.GetMaterialCount()}/{makeCount * entity.NeedCount}";
        label.Color = entity.IsNeedCountMaterial(makeCount) ? CommonUtil.Good : CommonUtil.Bad;
    }
}
