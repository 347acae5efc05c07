using OvrinCommon;
using OvrinProtocol;
using Rules.Tables;
using Server.Deeds;
using Server.Mail;
using Server.Web;

namespace Server.Shop;

/// <summary>The general, the special and the events' shop. Nothing is sold here for real money.</summary>
[Family]
static class Shops
{
    /// <summary>What a hero or an account has bought; which of the two counts, each product says.</summary>
    sealed class Purchases
    {
        /// <param name="Period">The number of the day, week or month that it counts for.</param>
        public sealed record Bought(int Count, int Period);

        public Dictionary<uint, Bought> ByProduct = [];
    }

    public static EnterPurchaseShopResponse Enter(Call call, EnterPurchaseShopRequest request)
    {
        var shop = (ShopType)request.ShopType;
        Call.Require(shop is ShopType.GENERAL_SHOP or ShopType.SPECIAL_SHOP or ShopType.EVENT_SHOP, Refusal.Silently);
        var bought = Tables.ShopProduct.Collection.Values
            .Select(product => LimitOf(call, product))
            .Where(limit => limit.BuyCount > 0);
        return new()
        {
            ShopType = request.ShopType, DicShopLimit = { bought.ToDictionary(limit => (uint)limit.TemplateID) },
            SubscriptionMap = { shop == ShopType.SPECIAL_SHOP ? Subscriptions.Describe(call) : [] },
        };
    }

    public static PurchaseShopResponse Purchase(Call call, PurchaseShopRequest request)
    {
        var product = Tables.ShopProduct.Collection.GetValueOrDefault(request.ShopProductTemplateId);
        Call.Require(product is { m_iisSellProgressBool: 1 }, ErrorCode.NotSoldAnymore);
        var goods = GoodsOf(product);
        var limit = CountPurchase(call, product);
        Call.Require(goods.TrueForAll(part => FitsPurse(call, part)), Refusal.Silently);
        Pay(call, product);
        if (product.IsSubscription())
            Subscriptions.Begin(call, product);
        else if (product.m_bIsRecvProgress)
            Post.Send(call, MailType.SHOP_PRODUCT, product.m_uID, goods, product.m_ePostRecvType);
        else
            Rewards.Grant(call, goods);
        Wallet.Earn(call, MoneyType.MILEAGE, product.m_iMileageValue);
        if (product.m_eShopProductType == ShopProductType.MONEY)
            Progress.Count(call, (MoneyType)product.m_uProductID switch
            {
                MoneyType.GOLD => AchieveType.GOLD_BUY,
                MoneyType.CASH => AchieveType.CASH_BUY,
                MoneyType.STAMINA => AchieveType.STAMINA_BUY,
                _ => AchieveType.NONE,
            });
        return call.Tell(new PurchaseShopResponse
        {
            ShopProductTemplateId = product.m_uID, ShopLimitData = limit, RecvMail = product.m_bIsRecvProgress,
        });
    }

    static List<Reward> GoodsOf(ShopProductInfo product) =>
        product.GetContents().ConvertAll(part => new Reward(part.Type, part.Id, part.Amount));

    static bool FitsPurse(Call call, Reward part) => part.Type != RewardType.MONEY
        || TemplateExtension.CeilingOf((MoneyType)part.Id) is not { } ceiling
        || (long)Wallet.Balance(call, (MoneyType)part.Id) + part.Amount < ceiling;

    static void Pay(Call call, ShopProductInfo product)
    {
        if (product.m_ePurchasesPriceType == PurchasePriceType.EVENT_MONEY)
            Bag.Use(call, product.m_uPurchasePriceTIDRef, product.m_iPurchasePrice);
        else if (product.m_ePurchasesPriceType != PurchasePriceType.AUTO_PURCHASE)
            Wallet.Pay(call, product.m_ePurchasesPriceType switch
            {
                PurchasePriceType.CASH => MoneyType.CASH,
                PurchasePriceType.GOLD => MoneyType.GOLD,
                PurchasePriceType.MILEAGE => MoneyType.MILEAGE,
                PurchasePriceType.HONOR_POINT => MoneyType.HONOR_POINT,
                _ => throw new Refusal(Refusal.Silently),
            }, product.m_iPurchasePrice);
    }

    // ---- Limits

    /// <summary>Counts a purchase, if it may be made. Null for a product without a limit.</summary>
    static ShopLimit? CountPurchase(Call call, ShopProductInfo product)
    {
        if (product.m_eBuyLimitType == BuyLimitType.NONE)
            return null;
        var limit = LimitOf(call, product);
        limit.BuyCount++;
        Call.Require(limit.BuyCount <= limit.LimitCount, ErrorCode.BuyCountLimit);
        var bought = BoughtBy(call, product);
        var before = bought.GetValueOrDefault(product.m_uID)?.Period ?? 0;
        bought[product.m_uID] = new(limit.BuyCount, Math.Max(PeriodOf(product).Number, before));
        return limit;
    }

    [At(Moment.ClockSetBack)]
    static void CountForNow(Call call)
    {
        foreach (var all in (Purchases[])[call.State<Purchases>(), call.AccountState<Purchases>()])
            foreach (var (id, bought) in all.ByProduct.ToList())
                if (Tables.ShopProduct.Collection.GetValueOrDefault(id) is { } product)
                    all.ByProduct[id] = bought with { Period = Math.Min(bought.Period, PeriodOf(product).Number) };
    }

    /// <summary>Lets a product be bought again of which there may be one at a time.</summary>
    internal static void EndSubscription(Call call, ShopProductInfo product)
    {
        if (product.m_eBuyLimitType == BuyLimitType.NOT_DUPLICATION)
            BoughtBy(call, product).Remove(product.m_uID);
    }

    internal static ShopLimit LimitOf(Call call, ShopProductInfo product)
    {
        var (period, seconds) = PeriodOf(product);
        var count = BoughtBy(call, product).GetValueOrDefault(product.m_uID) is { } bought && bought.Period >= period
            ? bought.Count
            : 0;
        return new()
        {
            TemplateID = (int)product.m_uID, LimitCount = product.m_iBuyLimitCount,
            BuyCount = count, RemainingTimeSec = seconds,
        };
    }

    static Dictionary<uint, Purchases.Bought> BoughtBy(Call call, ShopProductInfo product)
    {
        var isForAll = product.m_eBuyLimitApply == BuyLimitApply.ACCOUNT;
        return (isForAll ? call.AccountState<Purchases>() : call.State<Purchases>()).ByProduct;
    }

    static (int Number, double SecondsLeft) PeriodOf(ShopProductInfo product) => product.m_eBuyLimitType switch
    {
        BuyLimitType.DAILY => (Calendar.Day, Calendar.SecondsOfDay),
        BuyLimitType.WEEKLY => (Calendar.Week, Calendar.SecondsOfWeek),
        BuyLimitType.MONTHLY => (Calendar.Month, Calendar.SecondsOfMonth),
        _ => default,
    };
}
