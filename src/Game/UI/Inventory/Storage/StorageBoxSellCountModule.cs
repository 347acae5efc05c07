using Engine.Core;
using Engine.UI;
using Game.UI.Framework;
using Rules.Model;

namespace Game.UI.Inventory;

/// <summary>How many of a stack to sell.</summary>
public sealed class StorageBoxSellCountModule : StoragePage
{
    const uint Sell = 200010012;

    [Content] CountPicker m_count;
    [Content] Text m_txtGetValue;

    long m_curPrice => (long)m_count.Count * m_storable.SellPrice;

    public override void SetInfo(IMaterial stack)
    {
        base.SetInfo(stack);
        m_count.Offer(1, stack.Count, 1);
    }

    public void OnCount() => m_txtGetValue.Value = CommonUtil.Amount(m_curPrice);

    public void OnClickConfirm()
    {
        var idx = m_storable.ServerIdx;
        var count = m_count.Count;
        Deal.AskToSell(count, m_curPrice, () => OnConfirmSell(idx, count), Sell);
    }

    static void OnConfirmSell(long idx, int count)
    {
        Web?.ReqSellStorageItem(idx, count);
        Close();
    }
}
