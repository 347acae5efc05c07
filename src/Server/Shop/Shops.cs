using Game.Tables;
using OvrinProtocol;
using Server.Web;

namespace Server.Shop;

/// <summary>The general, the special and the events' shop.</summary>
[Family]
static class Shops
{
    /// <summary>Limits and subscriptions are told of what has been bought, and nothing can be bought here yet.</summary>
    public static EnterPurchaseShopResponse Enter(Call call, EnterPurchaseShopRequest request)
    {
        Call.Require((ShopType)request.ShopType is ShopType.GENERAL_SHOP or ShopType.SPECIAL_SHOP or ShopType.EVENT_SHOP, ErrorCode.NotExsitsUseridx);
        return new() { ShopType = request.ShopType };
    }
}
