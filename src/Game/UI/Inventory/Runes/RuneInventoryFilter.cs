using Game.UI.Framework;
using Rules.Tables;

namespace Game.UI.Inventory;

/// <summary>Sells many runes. Epic ones have no box, and are never among them.</summary>
public sealed class RuneInventoryFilter : BaseFilter
{
    protected override string BagName => "Rune";

    public override PopupUIType GetPopupUIType() => PopupUIType.LobbyRuneInventoryFilter;

    protected override IEnumerable<Candidate> GetFilterItemList() =>
        from rune in MyHero.rune_inventory.Values
        let row = rune.context
        where !rune.equipped && !rune.isLock && row.m_iisSellBool != 1
        where IsTicked(m_arrEquipType, (int)row.m_eMainClass)
            && CheckGradeFilter(rune.grade)
            && CheckAttributeFilter((int)row.m_eSubClass)
        select new Candidate(rune.rune_idx, row.m_iSellGold);

    protected override bool IsPrecious(long idx) => MyHero.GetRune(idx) is { grade: >= (int)GradeType.GRADE_HERO };

    protected override void Send(List<long> chosen) => Web?.ReqSellRuneStone(chosen);
}
