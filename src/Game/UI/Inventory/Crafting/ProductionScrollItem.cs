using Engine.Core;
using Engine.Graphics;
using Engine.UI;
using Game.App;
using Game.Model;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Inventory;

/// <summary>The row of a recipe.</summary>
public sealed class ProductionScrollItem : BaseScrollItem, IPointerClick
{
    const uint NeedsLevel = 213000205, SoManyMade = 213000901;

    [Content] IconModule m_cIcon = new();
    [Content] Text m_cItemName, m_cMakeLevel, m_cDescription, m_cLimitCount;

    /// <summary>Lies over what can't be made now, for whichever reason.</summary>
    [Content] GameObject m_goNoMakeMask;

    IScrollReceiver? m_Receiver;

    public ProductionData Data { get; private set; } = null!;

    public override void SetInfo<T>(T data, IScrollReceiver? receiver)
    {
        if (data is not ProductionData recipe)
            return;
        Data = recipe;
        m_Receiver = receiver;
        itemIDX = recipe.ID;
        ITEM_ID = recipe.ID;
        var hero = MyHero;
        var row = recipe.Info;
        ProductionUtil.SetIcon(recipe.MakeItemEntity, m_cIcon, m_cItemName);
        m_cMakeLevel.SetTextFormat(NeedsLevel, row.m_iManufactureLevel);
        m_cMakeLevel.Color = ProductionUtil.IsMakeLevel(recipe) ? CommonUtil.Good : CommonUtil.Bad;
        m_cDescription.SetText(ProductionUtil.GetRemark(recipe));
        m_goNoMakeMask.SetActive(!ProductionUtil.IsMake(recipe) || !hero.IsProductLimit(recipe));
        RefreshLimit();
    }

    void RefreshLimit()
    {
        var hero = MyHero;
        var limit = Data.Info.m_iCraftLimit;
        m_cLimitCount.Show(limit > 0);
        m_cLimitCount.SetTextFormat(SoManyMade, hero.GetProductLimitCount((int)Data.ID), limit);
        m_cLimitCount.Color = hero.IsProductLimit(Data) ? Color.White : CommonUtil.Bad;
    }

    public void OnPointerClick(PointerEvent e)
    {
        VezSoundManager.Instance.PlayUISound("button");
        m_Receiver?.OnSelectEvent(this);
        if (Name != "0")
            return;
        Tutorials.CheckEndTutorial(25030, TutoTermsType.BUTTON_CLICK, true);
        Tutorials.CheckStartTutorial(25040, TutoTermsType.BUTTON_CLICK, "0");
    }

    public void OnClickPreview() => Bus?.OnSelectManufactureEquipItemPreview(
        new() { ID = Data.ProductionItemID, Type = Data.Info.m_eCraftOutputTableType });
}
