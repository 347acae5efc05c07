using Engine.Core;
using Engine.UI;
using Game.Model;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Inventory;

/// <summary>The bar with which several stacks are sold whole.</summary>
public sealed class StorageBoxMultiSelectModule : MultiSelect<IStorable>
{
    const uint TwentyAtATime = 207090015, SomeNotForSale = 212000008;

    [Content] Text m_cSelectCount, m_cSellPrice;

    StorageBoxScrollModule m_scrollModule = null!;

    long m_curPrice => m_dicSelected.Values.Sum(PriceOf);

    public void OnEnter(StorageBoxScrollModule list)
    {
        m_scrollModule = list;
        OnEnter();
        OnRefresh();
    }

    public override void OnRefresh()
    {
        m_cSelectCount.SetTextFormat(Texts.SoManyChosen, m_dicSelected.Count);
        m_cSellPrice.Value = CommonUtil.Amount(m_curPrice);
    }

    public override void OnDispose()
    {
        base.OnDispose();
        Clear();
    }

    /// <summary>A stack was clicked.</summary>
    public void SetItem(long idx)
    {
        if (MyHero.GetStorableItem(idx) is not { } stack || !m_dicSelected.ContainsKey(idx) && RefuseToAdd(stack))
            return;
        Select(idx, stack);
        OnRefresh();
    }

    bool RefuseToAdd(IStorable stack) =>
        Refuse.Briefly(m_dicSelected.Count >= Bags.MostStacksAtOnce, TwentyAtATime)
        || Refuse.Purse(m_curPrice + PriceOf(stack));

    public void OnClickConfirm()
    {
        List<long> chosen = [.. m_dicSelected.Keys];
        var count = m_dicSelected.Values.Sum(stack => stack.Count);
        if (!Refuse.Briefly(chosen.Count == 0, Refuse.NothingChosen))
            Deal.AskToSell(count, m_curPrice, () => Sell(chosen));
    }

    static void Sell(List<long> chosen)
    {
        if (!Refuse.Briefly(chosen.Exists(idx => MyHero.GetStorableItem(idx)?.IsSellable == false), SomeNotForSale))
            Web?.ReqSellStorageItemList(chosen);
    }

    protected override void SelectAdd(IStorable selectData) => m_scrollModule.ToggleMultiSelect(selectData.ServerIdx);

    protected override void SelectRemove(IStorable selectData) =>
        m_scrollModule.ToggleMultiSelect(selectData.ServerIdx);

    static long PriceOf(IStorable stack) => (long)stack.Count * stack.SellPrice;
}
