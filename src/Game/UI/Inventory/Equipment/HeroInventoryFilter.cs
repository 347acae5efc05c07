using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Inventory;

/// <summary>
/// Sells many pieces of equipment, or takes them apart. It asks once more if there are precious ones among them.
/// </summary>
public sealed class HeroInventoryFilter : BaseFilter
{
    const uint SellHighGrades = 200020050, BreakHighGrades = 200020051, SellRareKinds = 200020067, BreakRareKinds = 200020068;
    const uint BetterThanWorn = 207090065;

    bool IsSale => m_filterType == FilterType.SELL;

    protected override string BagName => "Equip";

    bool m_isSelected_Grade => Chosen.Any(item => item.grade >= (int)GradeType.GRADE_HERO);
    bool m_isSelected_Attribute => Chosen.Any(item => item.context.m_eAttribute >= ItemAttribute.SET);

    protected override uint Warning
    {
        get
        {
            if (m_isSelected_Grade)
                return IsSale ? SellHighGrades : BreakHighGrades;
            if (m_isSelected_Attribute)
                return IsSale ? SellRareKinds : BreakRareKinds;
            return 0;
        }
    }

    protected override string Note => TellCount(BetterThanWorn, Chosen.Count(MyHero.BeatsWorn));

    IEnumerable<ItemData> Chosen => m_selectedItemList.Select(MyHero.GetItem).OfType<ItemData>();

    public override PopupUIType GetPopupUIType() => PopupUIType.LobbyHeroInventoryFilter;

    protected override IEnumerable<Candidate> GetFilterItemList() =>
        from item in MyHero.item_inventory.Values
        let row = item.context
        where InventoryScrollModule.IsSpare(item) && (IsSale ? row.m_iisSellBool : row.m_iisBreakBool) != 1
        where IsTicked(m_arrEquipType, (int)row.m_eMainClass)
            && CheckGradeFilter(item.grade)
            && CheckAttributeFilter((int)row.m_eAttribute)
        orderby row.m_eMainClass
        select new Candidate(item.item_idx, IsSale ? row.m_iSellGold : row.m_iBreakMainValue);

    protected override void Send(List<long> chosen)
    {
        if (IsSale)
            Web?.ReqSellItem(chosen);
        else
            Web?.ReqDecompositionItem(chosen);
    }
}
