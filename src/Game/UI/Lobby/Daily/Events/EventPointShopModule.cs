using Engine.Core;
using Engine.UI;
using Game.UI.Framework;
using Rules.Tables;

namespace Game.UI.Lobby;

/// <summary>What the money of an event buys.</summary>
public sealed class EventPointShopModule : BaseEventContentPage
{
    [Content] ClaimList<ShopProductInfo> m_ProductList = new();
    [Content] Text m_txtPoint;
    [Content] Image m_imgaeIcon;

    public override void SetEventInfo(EventContentInfo info) => m_ProductList.OnEnter(() =>
        Tables.ShopProduct.Collection.Values
            .Where(row => row.m_uGroupID == info.m_uEventTIDRef && row.m_iisSellProgressBool == 1));

    public override void Refresh()
    {
        m_ProductList.OnRefresh();
        if (m_ProductList.Entries is not [{ m_uPurchasePriceTIDRef: var money }, ..])
            return;
        CommonUtil.SetIcon(Tables.Storage.FindContext(money, true)!.m_szIcon, m_imgaeIcon);
        m_txtPoint.Value = CommonUtil.Amount(MyHero.GetEventMoneyValue(money));
    }
}
