using OvrinCommon;
using OvrinProtocol;
using Rules.Tables;
using Server.Deeds;
using Server.Web;

namespace Server.Shop;

/// <summary>
/// Products that give their rewards one after another. Each waits until it is taken: a day that is missed is not lost.
/// </summary>
[Family]
static class Subscriptions
{
    sealed class Running
    {
        /// <summary>Whether what comes with the purchase is still to be taken.</summary>
        public bool HasGift;
        /// <summary>The row of the last reward that was taken.</summary>
        public uint Taken;
        /// <summary>When the last reward was taken, or the purchase made. The day is 0 until the first one.</summary>
        public long Second;
        public int Day;
    }

    sealed class Subscribed
    {
        public Dictionary<uint, Running> ByProduct = [];
    }

    /// <summary>Begins a subscription. The reply tells of it as of a reward.</summary>
    internal static void Begin(Call call, ShopProductInfo product)
    {
        var running = new Running { HasGift = RowsOf(product, atOnce: true).Any(), Second = Calendar.UnixSeconds };
        Call.Require(With(call, product).TryAdd(product.m_uID, running), ErrorCode.BuyCountLimit);
        call.Given.Add(Rewards.Wrap(RewardType.SPECIAL_SHOP, new SpecialShop
        {
            ShopProductTemplateId = product.m_uID, SpecialProductTemplateGId = product.m_uProductID,
            SubscriptionProductData = Describe(product, running),
        }));
    }

    /// <summary>
    /// Where a product runs. One for the whole account is kept with the
    /// hero who bought it, and gives to whichever is played.
    /// </summary>
    static Dictionary<uint, Running> With(Call call, ShopProductInfo product)
    {
        var buyer = product.m_eSubscriptionType != SubscriptionType.ACCOUNT ? null
            : call.OwnHeroes.FirstOrDefault(hero => hero.State<Subscribed>().ByProduct.ContainsKey(product.m_uID));
        return (buyer ?? call).State<Subscribed>().ByProduct;
    }

    internal static Dictionary<uint, SubscriptionProduct> Describe(Call call) => new(
        from product in Tables.ShopProduct.Collection.Values
        let running = With(call, product).GetValueOrDefault(product.m_uID)
        where running != null
        select KeyValuePair.Create(product.m_uID, Describe(product, running)));

    public static RequireSubscriptionProductResponse Claim(Call call, RequireSubscriptionProductReuqest request)
    {
        var id = request.ShopProductTemplateId;
        var product = Tables.ShopProduct.Collection.GetValueOrDefault(id) ?? throw new Refusal(Refusal.Silently);
        var owned = With(call, product);
        Call.Require(owned.TryGetValue(id, out var running), Refusal.Silently);
        if (request.RecvImmediately)
        {
            Call.Require(running.HasGift, Refusal.Silently);
            running.HasGift = false;
            Grant(call, RowsOf(product, atOnce: true));
        }
        else
        {
            var next = Next(product, running);
            Call.Require(next != null && IsDue(call, next, running), Refusal.Silently);
            running.Taken = next.m_uID;
            running.Second = Calendar.UnixSeconds;
            running.Day = Calendar.Day;
            Grant(call, [next]);
        }

        var goesOn = running.HasGift || Next(product, running) != null;
        if (!goesOn)
        {
            owned.Remove(id);
            Shops.EndSubscription(call, product);
        }
        return call.Tell(new RequireSubscriptionProductResponse
        {
            ShopProductTemplateId = id, Subscription = goesOn ? Describe(product, running) : null,
            ShopLimitData = Shops.LimitOf(call, product),
        });
    }

    [At(Moment.ClockSetBack)]
    static void CountFromNow(Call call)
    {
        foreach (var running in call.State<Subscribed>().ByProduct.Values)
        {
            running.Second = Math.Min(running.Second, Calendar.UnixSeconds);
            running.Day = Math.Min(running.Day, Calendar.Day);
        }
    }

    static void Grant(Call call, IEnumerable<SpecialProductInfo> rows) => Rewards.Grant(call,
        rows.SelectMany(row => row.GetContents()).Select(part => new Reward(part.Type, part.Id, part.Amount)));

    static IEnumerable<SpecialProductInfo> RowsOf(ShopProductInfo product, bool atOnce) =>
        Tables.SpecialProduct.GetSpecialProductListByShopProductId(product.m_uProductID)
            .Where(row => (row.m_eTermsGetDivisionType == TermsGetDivisionType.IMMEDIATELY) == atOnce);

    static SpecialProductInfo? Next(ShopProductInfo product, Running running) =>
        RowsOf(product, atOnce: false).Where(row => row.m_uID > running.Taken).MinBy(row => row.m_uID);

    /// <summary>What a reward waits for: the level that it takes, or the seconds that are left.</summary>
    static double ConditionOf(SpecialProductInfo row, Running running) => row.m_eTermsGetType switch
    {
        TermsGetType.DAILY => running.Day < Calendar.Day ? 0 : Calendar.SecondsOfDay,
        TermsGetType.SECOND => Math.Max(0, running.Second + row.m_iValue - Calendar.UnixSeconds),
        _ => row.m_iValue,
    };

    static bool IsDue(Call call, SpecialProductInfo row, Running running)
    {
        var reached = row.m_eTermsGetType switch
        {
            TermsGetType.CHARACTER_LEVEL => call.Hero.Level,
            TermsGetType.MASTER_LEVEL => call.User.MasterLevel,
            _ => 0,
        };
        return ConditionOf(row, running) <= reached;
    }

    static SubscriptionProduct Describe(ShopProductInfo product, Running running)
    {
        var next = Next(product, running);
        return new()
        {
            ShopProductTemplateId = product.m_uID,
            SpecialProductTemplateGId = product.m_uProductID, ProductsImmediately = running.HasGift,
            ShouldReceiveTemplateId = (int)(next?.m_uID ?? running.Taken), WhetherToRecvProducts = next == null,
            AcquisitionCondition = (int)(next?.m_eTermsGetType ?? 0),
            AcquisitionConditionValue = next == null ? 0 : ConditionOf(next, running),
        };
    }
}
