using Game.UI.Framework;

namespace Game.UI.Inventory;

/// <summary>Sells many cores. Epic ones have no box, and are never among them.</summary>
public sealed class CoreInventoryFilter : BaseFilter
{
    protected override string BagName => "Core";

    public override PopupUIType GetPopupUIType() => PopupUIType.LobbyCoreInventoryFilter;

    protected override IEnumerable<Candidate> GetFilterItemList() =>
        from core in MyHero.CoreInventory.Values
        where core is { Equipped: false, LockFlag: false, Context.m_iisSellBool: not 1 }
        where IsTicked(m_arrEquipType, (int)core.Context!.m_eCoreSlotType)
            && CheckAttributeFilter((int)core.Context.m_eCoreType)
        select new Candidate(core.CoreIdx, core.Context!.m_iSellGold);

    protected override bool IsPrecious(long idx) => MyHero.GetCore(idx) is { Level: > 0 };

    protected override void Send(List<long> chosen) => Web?.ReqSellCore(chosen);
}
