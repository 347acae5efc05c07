using Engine.Graphics;
using Engine.UI;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Inventory;

/// <summary>Whether the hero has what a recipe takes. Gold, limits and room are not asked here.</summary>
public static class ProductionUtil
{
    public static bool IsMakeLevel(ProductionData data) => MyHero.ProductionLevel >= data.Info.m_iManufactureLevel;

    public static bool IsMake(ProductionData data) =>
        IsMakeLevel(data) && data.Materials.All(material => material.IsNeedCountMaterial(1));

    /// <summary>How often it could be made at once; 0 if not at all.</summary>
    public static int GetMaxMakeCount(ProductionData data)
    {
        var most = data.MostAtOnce;
        if (data.Info.m_iCraftLimit >= 1)
            most = Math.Min(most, data.Info.m_iCraftLimit - MyHero.GetProductLimitCount((int)data.ID));
        foreach (var material in data.Materials)
            most = Math.Min(most, material.GetMaterialCount() / material.NeedCount);
        return most;
    }

    /// <summary>What has no grade, as boxes, has a white name.</summary>
    public static void SetIcon(ProductionEntityBase entity, IconModule icon, Text name)
    {
        icon.SetIcon(entity.IconPath, entity.Grade, "", entity.Attribute, "");
        name.Value = entity.Name;
        name.Color = entity.Grade == GradeType.NONE ? Color.White : CommonUtil.GetGradeColor(entity.Grade);
    }

    /// <summary>What there is to warn of; 0 for nothing.</summary>
    public static uint GetRemark(ProductionData data)
    {
        const uint keepsItsGrade = 207020074, mayFail = 213000902;
        if (data.MakesGear
            && Tables.ItemEquip.FindContext(data.ProductionItemID) is { m_eImpossibleMsgType: ImpossibleMsgType.CRAFT })
            return keepsItsGrade;
        return data.Info.m_fChance < 1 ? mayFail : 0;
    }
}
