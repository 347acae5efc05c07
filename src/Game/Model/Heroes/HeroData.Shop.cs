using Engine.Core;
using Game.App;
using Game.Tables;

namespace Game.Model;

/// <summary>What the shops and the draws remember.</summary>
partial class HeroData
{
    /// <summary>By the ids of their rows.</summary>
    public readonly OrderedDictionary<uint, ShopLimit> ShopLimitData = [];

    /// <summary>By the ids of their shop products.</summary>
    public readonly OrderedDictionary<uint, SubscriptionProduct> DicSpecialProductInfo = [];

    /// <summary>The tabs that are open.</summary>
    public uint SelectNormalShopTab;
    public uint SelectSpecialShopTab;

    /// <summary>The player left the special shop for lack of money: the shop opens where there is some.</summary>
    public bool IsSpecialShopNotEnoughMoney;

    // ---- Limits and subscriptions

    public void ApplyShopLimit(IEnumerable<KeyValuePair<uint, OvrinCommon.ShopLimit>> limits)
    {
        ShopLimitData.Clear();
        foreach (var (id, record) in limits)
            UpdateShopLimit(record, id);
    }

    public void UpdateShopLimit(OvrinCommon.ShopLimit record, uint uiShopLimitKey) => ShopLimitData[uiShopLimitKey] = new(record);

    /// <summary>As far as it counts towards its limit.</summary>
    public int GetBuyCount(ShopProductInfo product) => ShopLimitData.GetValueOrDefault(product.m_uID)?.BuyCount ?? 0;

    public bool IsSoldOut(ShopProductInfo product) => product.m_eBuyLimitType != BuyLimitType.NONE && GetBuyCount(product) >= product.m_iBuyLimitCount;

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
                VezProxyManager.GetGameProxy()?.OnTimesUpSubscriptionProductAcquisition(product.ShopProductTemplateId);
            });
        Session.ChangeBadge("Shop_Special");
    }

    // ---- Draws

    /// <summary>The product that is drawn from.</summary>
    public GachaStoreInfo? GachaStroe;
    public int selectGachaID;

    public List<RewardInfo>? GachaReward;
    public readonly List<GachaGradeAttributeData> GachaGradelist = [];
    public bool IsGradeGacha;
    public bool IsFreeGacha;
    public bool IsBlessGacha;
    public bool IsOpenTicketPopupByResult;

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
            GachaFreeData[id] = new(draw) { ClientTime = Time.RealNow };
    }

    public OvrinCommon.GachaFreeData? GetGachaFreeData(int id) => GachaFreeData.GetValueOrDefault(id);

    void SetGachaPoints(OvrinCommon.GachaPointData points)
    {
        gachaPointData[GachaPoint.EQUIP] = points.EquipGachaPointValue;
        gachaPointData[GachaPoint.COSTUME] = points.CostumeGachaPointValue;
        gachaPointData[GachaPoint.SOUL_STONE_AND_MATERIAL] = points.SoulStoneAndMaterialGachaPointValue;
    }

    /// <summary>The ticket that a draw takes: one for any draw before one of its own kind.</summary>
    public CommonMaterial? GetGachaTicket(GachaCategory category, GachaType gachatype)
    {
        var isSingle = gachatype == GachaType.SINGLE;
        var (single, several) = category switch
        {
            GachaCategory.EQUIP => (MaterialSubType.FREE_GACHA_EQUIP_SINGLE, MaterialSubType.FREE_GACHA_EQUIP_MULTIPLE),
            GachaCategory.COSTUME => (MaterialSubType.FREE_GACHA_COSTUME_SINGLE, MaterialSubType.FREE_GACHA_COSTUME_MULTIPLE),
            GachaCategory.SOUL_STONE_AND_MATERIAL =>
                (MaterialSubType.FREE_GACHA_SOULSTONE_SINGLE, MaterialSubType.FREE_GACHA_SOULSTONE_MULTIPLE),
            _ => default,
        };
        return single == MaterialSubType.NONE ? null
            : GetMaterial<CommonMaterial>(MaterialMainType.COMMON,
                isSingle ? MaterialSubType.FREE_GACHA_CHOICE_SINGLE : MaterialSubType.FREE_GACHA_CHOICE_MULTIPLE)
            ?? GetMaterial<CommonMaterial>(MaterialMainType.COMMON, isSingle ? single : several);
    }

    public bool CheckGachaTicket(GachaCategory category, GachaType gachatype) => GetGachaTicket(category, gachatype) != null;
}
