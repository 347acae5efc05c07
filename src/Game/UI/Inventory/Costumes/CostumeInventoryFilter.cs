using Game.UI.Framework;
using Rules.Tables;

namespace Game.UI.Inventory;

/// <summary>Sells many costumes.</summary>
public sealed class CostumeInventoryFilter : BaseFilter
{
    protected override string BagName => "Costume";

    public override PopupUIType GetPopupUIType() => PopupUIType.LobbyCostumeInventoryFilter;

    protected override IEnumerable<Candidate> GetFilterItemList() =>
        from costume in MyHero.costume_inventory.Values
        let row = costume.context
        where !costume.Equipped && !costume.IsLock && row.m_iisSellBool != 1
        where IsTicked(m_arrEquipType, row.m_eEquipSlot == ItemEquipSlotType.COSTUME_WEAPON ? 1 : 2)
            && CheckGradeFilter(costume.Grade)
        select new Candidate(costume.CostumeIdx, row.m_iSellGold);

    protected override bool IsPrecious(long idx) =>
        MyHero.GetCostume(idx) is { Grade: >= (int)GradeType.GRADE_HERO } or { Awake: > 0 };

    protected override void Send(List<long> chosen) => Web?.ReqSellCostume(chosen);
}
