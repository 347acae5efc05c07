using Rules.Tables;

namespace Rules.Model;

/// <summary>What the shops and the draws remember.</summary>
partial class HeroData
{
    /// <summary>By the ids of their rows.</summary>
    public readonly OrderedDictionary<uint, ShopLimit> ShopLimitData = [];

    /// <summary>By the ids of their shop products.</summary>
    public readonly OrderedDictionary<uint, SubscriptionProduct> DicSpecialProductInfo = [];

    /// <summary>What a platform's store calls each shop product.</summary>
    public readonly Dictionary<uint, string> DicPlatformProductID = [];

    /// <summary>The tabs that are open.</summary>
    public uint SelectNormalShopTab;
    public uint SelectSpecialShopTab;

    /// <summary>The player left the special shop for lack of money: the shop opens where there is some.</summary>
    public bool IsSpecialShopNotEnoughMoney;

    public void ApplyPlatformProductIDInfo(IEnumerable<KeyValuePair<uint, string>> PlatformProductMap)
    {
        DicPlatformProductID.Clear();
        foreach (var (id, name) in PlatformProductMap)
            DicPlatformProductID[id] = name;
    }

    // ---- Limits and subscriptions

    public void ApplyShopLimit(IEnumerable<KeyValuePair<uint, OvrinCommon.ShopLimit>> limits)
    {
        ShopLimitData.Clear();
        foreach (var (id, record) in limits)
            UpdateShopLimit(record, id);
    }

    public void UpdateShopLimit(OvrinCommon.ShopLimit record, uint uiShopLimitKey) =>
        ShopLimitData[uiShopLimitKey] = new(record);

    void ForgetPurchases(BuyLimitType period)
    {
        foreach (var id in ShopLimitData.Keys.ToList())
            if (VezTemplateManager.ShopProduct.FindContext(id)?.m_eBuyLimitType == period)
                ShopLimitData.Remove(id);
    }

    /// <summary>How often a product was bought, as far as that counts towards its limit.</summary>
    public int GetBuyCount(ShopProductInfo product) => ShopLimitData.GetValueOrDefault(product.m_uID)?.BuyCount ?? 0;

    public bool IsSoldOut(ShopProductInfo product) =>
        product.m_eBuyLimitType != BuyLimitType.NONE && GetBuyCount(product) >= product.m_iBuyLimitCount;

    public void RemoveSpecialShopInfo(uint shopProductId)
    {
        if (DicSpecialProductInfo.Remove(shopProductId, out var old))
            ModelTimer.Stop(ref old.TimerActionIdx);
        Session.ChangeBadge("Shop_Special");
    }

    public void ApplySpecialShopInfo(IEnumerable<KeyValuePair<uint, OvrinCommon.SubscriptionProduct>> products)
    {
        foreach (var (_, record) in products)
            UpdateSpecialShopInfo(record);
    }

    public void UpdateSpecialShopInfo(OvrinCommon.SubscriptionProduct? serverData)
    {
        if (serverData == null)
            return;
        var product = new SubscriptionProduct(serverData);
        if (DicSpecialProductInfo.TryGetValue(product.ShopProductTemplateId, out var old))
            ModelTimer.Stop(ref old.TimerActionIdx);
        DicSpecialProductInfo[product.ShopProductTemplateId] = product;
        if (product.IsTimed)
            product.TimerActionIdx = ModelTimer.Start(product.AcquisitionConditionValue, () =>
            {
                product.AcquisitionConditionValue = 0;
                Session.News.SubscriptionDue?.Invoke(product.ShopProductTemplateId);
            });
        Session.ChangeBadge("Shop_Special");
    }

    // ---- Draws

    /// <summary>The product that is drawn from.</summary>
    public GachaStoreInfo? GachaStroe;

    /// <summary>The player has said yes to a draw, and its request is still to be sent.</summary>
    public bool IsGachaConfirmed;

    /// <summary>In the order of the cards; none for one that no table knows.</summary>
    public List<RewardInfo?>? GachaReward;
    public readonly List<GachaGradeAttributeData> GachaGradelist = [];
    public bool IsGradeGacha;
    public bool IsFreeGacha;
    public bool IsBlessGacha;

    /// <summary>When the last reply came: the draw can be blessed for a while from then on.</summary>
    public double blessClientTime;
    public GachaTicketType GachaTicket = GachaTicketType.MONEY;

    /// <summary>A draw is paid and not taken yet.</summary>
    public bool HaveGachaToTake;

    public readonly OrderedDictionary<GachaPoint, int> gachaPointData = new()
    {
        [GachaPoint.EQUIP] = 0, [GachaPoint.COSTUME] = 0, [GachaPoint.SOUL_STONE_AND_MATERIAL] = 0,
    };

    /// <summary>When each draw is free again: so long after its client_time as require_time says.</summary>
    public readonly OrderedDictionary<int, OvrinCommon.GachaFreeData> GachaFreeData = [];

    public void InitGachaTime(IEnumerable<KeyValuePair<int, OvrinCommon.GachaFreeData>> draws)
    {
        GachaFreeData.Clear();
        foreach (var (id, draw) in draws)
            TakeFreeDraw(draw);
    }

    /// <summary>Its time runs out while the hero is played.</summary>
    public void TakeFreeDraw(OvrinCommon.GachaFreeData record)
    {
        var draw = GachaFreeData[record.GachaID] = new(record) { ClientTime = Time.RealNow };
        if (draw.RequireTime > 0)
            ModelTimer.Start(draw.RequireTime, () =>
            {
                draw.RequireTime = 0;
                Session.ChangeBadge("Gacha");
            });
    }

    public OvrinCommon.GachaFreeData? GetGachaFreeData(int id) => GachaFreeData.GetValueOrDefault(id);

    public void SetGachaPoints(OvrinCommon.GachaPointData points)
    {
        gachaPointData[GachaPoint.EQUIP] = points.EquipGachaPointValue;
        gachaPointData[GachaPoint.COSTUME] = points.CostumeGachaPointValue;
        gachaPointData[GachaPoint.SOUL_STONE_AND_MATERIAL] = points.SoulStoneAndMaterialGachaPointValue;
    }

    /// <summary>The ticket that a draw takes: one for any draw before one of its own kind.</summary>
    public CommonMaterial? GetGachaTicket(GachaCategory category, GachaType gachatype) =>
        GetGachaTicket(GachaTicketType.CHOICE, category, gachatype)
        ?? GetGachaTicket(GachaTicketType.TICKET, category, gachatype);

    public CommonMaterial? GetGachaTicket(GachaTicketType kind, GachaCategory category, GachaType gachatype) =>
        GachaRules.TicketOf(kind, category, gachatype) is not MaterialSubType.NONE and var ticket
            ? GetMaterial<CommonMaterial>(MaterialMainType.COMMON, ticket) : null;

    public bool CheckGachaTicket(GachaCategory category, GachaType gachatype) =>
        GetGachaTicket(category, gachatype) != null;
}
