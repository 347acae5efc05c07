/*
 * Finds shop tabs, products, banners and currencies, and turns what a product holds into rewards
 * of one common shape. A tab leads to products by group id; a product leads on to its package
 * parts or its timed rewards through m_uProductID. Where places are split into odd and even, the
 * remainder is compared with 0 and the result with the flag, so place 3 belongs to odd and place 4
 * to even. The lookups read the tables and leave them unchanged, and the lists are built anew on
 * each call.
 */
using Rules.Failures;

namespace Rules.Tables;

public static partial class TemplateExtension
{
    /// <summary>
    /// Tabs with an equal order keep their order from the table, as OrderBy is stable.
    /// </summary>
    public static List<ShopInfo> GetShopTapContext(this ShopTemplate template, ShopType type) =>
        [.. template.Collection.Values.Where(tab => tab.m_eShopType == type).OrderBy(tab => tab.m_iTapOrder)];

    /// <summary>
    /// The first tab of that type, or null.
    /// </summary>
    public static ShopInfo? GetShopTapInfo(this ShopTemplate template, ShopTapType type) =>
        template.Collection.Values.FirstOrDefault(tab => tab.m_eShopTapType == type);

    /// <summary>
    /// Despite its name, the result is used as a group id: GetSpecialProductList passes the same
    /// column to GetSpecialProductInfo, which compares it with m_uGroupID. It is 0 if there is no
    /// such tab.
    /// </summary>
    public static uint GetShopShopProductTID(this ShopTemplate template, ShopTapType type) =>
        template.GetShopTapInfo(type)?.m_uShopProductTIDRef ?? 0;

    /// <summary>The products on sale of a group, those with odd or with even places.</summary>
    public static List<ShopProductInfo> GetShopProductGroupContext(this ShopProductTemplate template, uint groupID, bool odd) =>
    [
        .. template.Collection.Values.Where(product =>
            product.m_uGroupID == groupID
                && product.m_iProductOrder % 2 != 0 == odd
                && product.m_iisSellProgressBool == 1),
    ];

    /// <summary>
    /// Searches by m_uProductID, the id of what is sold, and not by the row's own id. If several
    /// rows sell the same thing, the first is returned.
    /// </summary>
    public static ShopProductInfo? GetShopProductProductID(this ShopProductTemplate template, uint productID) =>
        template.Collection.Values.FirstOrDefault(product => product.m_uProductID == productID);

    public static ShopProductInfo? GetShopProductInfo_bySpacialProductGroupID(this ShopProductTemplate template, uint groupID) =>
        template.GetShopProductProductID(groupID);

    /// <summary>
    /// The first row of the group in table order; it isn't chosen by place or by whether it is on
    /// sale.
    /// </summary>
    public static ShopProductInfo? GetSpecialProductInfo(this ShopProductTemplate template, uint groupID) =>
        template.Collection.Values.FirstOrDefault(product => product.m_uGroupID == groupID);

    /// <summary>Both products of a group that has two; none otherwise.</summary>
    public static List<ShopProductInfo>? GetGrowMultiProductInfo(this ShopProductTemplate template, uint groupID) =>
        template.Collection.Values.Where(product => product.m_uGroupID == groupID).ToList() is { Count: 2 } both
            ? both
            : null;

    /// <summary>
    /// Chosen by the price type alone.
    /// </summary>
    public static List<ShopProductInfo> GetAutoPurchasedInfo(this ShopProductTemplate template) =>
        [.. template.Collection.Values.Where(product => product.m_ePurchasesPriceType == PurchasePriceType.AUTO_PURCHASE)];

    /// <summary>
    /// For a package, the group id is the product's m_uProductID, as GetContents passes it.
    /// </summary>
    public static List<PackageProductInfo> GetPackeageProductInfo(this PackageProductTemplate template, uint groupID) =>
        [.. template.Collection.Values.Where(content => content.m_uGroupID == groupID)];

    /// <summary>It gives its rewards one after another.</summary>
    public static bool IsSubscription(this ShopProductInfo product) =>
        product.m_eShopProductType is ShopProductType.MONTHLY or ShopProductType.CHARACTER_LEVEL or ShopProductType.MASTER_LEVEL;

    /// <summary>What comes with the purchase; of a subscription, nothing.</summary>
    public static List<(RewardType Type, uint Id, int Amount)> GetContents(this ShopProductInfo product) =>
        product.m_eShopProductType switch
        {
            ShopProductType.MONEY => [(RewardType.MONEY, product.m_uProductID, product.m_iProductValue)],
            ShopProductType.MATERIAL => [(RewardType.MATERIAL, product.m_uProductID, product.m_iProductValue)],
            ShopProductType.PACKAGE => AsRewards(
                VezTemplateManager.PackageProduct.GetPackeageProductInfo(product.m_uProductID)
                    .Select(part => (part.m_ePurchaseItemType, part.m_uPurchaseID, part.m_iPurchaseValue))),
            _ => [],
        };

    /// <summary>
    /// Three lists side by side describe the rewards, one position for each. Zip stops at the end
    /// of the shortest, so surplus entries in the others are left out.
    /// </summary>
    public static List<(RewardType Type, uint Id, int Amount)> GetContents(this SpecialProductInfo reward) =>
        AsRewards(reward.m_ePurchaseItemType.Zip(reward.m_uPurchaseID, reward.m_iPurchaseValue));

    /// <summary>
    /// Drops the unused places and keeps the order of the rest. MONEY stays money and every other
    /// type becomes MATERIAL: parts of (MONEY, 2, 100) and (NONE, 0, 0) give the single reward
    /// (MONEY, 2, 100). A new PurchaseItemType would thus pass as a material unless it is handled
    /// here.
    /// </summary>
    static List<(RewardType, uint, int)> AsRewards(IEnumerable<(PurchaseItemType Type, uint Id, int Amount)> parts) =>
    [
        .. from part in parts
        where part.Type != PurchaseItemType.NONE
        select (part.Type == PurchaseItemType.MONEY ? RewardType.MONEY : RewardType.MATERIAL, part.Id, part.Amount),
    ];

    /// <summary>What the first product of a shop's tab gives, in the order in which it falls due.</summary>
    public static List<SpecialProductInfo> GetSpecialProductList(this ShopProductTemplate template, uint shopTabID) =>
        VezTemplateManager.Shop.FindContext(shopTabID) is { } tab
            && template.GetSpecialProductInfo(tab.m_uShopProductTIDRef) is { } product
            ? [.. VezTemplateManager.SpecialProduct
                .GetSpecialProductListByShopProductId(product.m_uProductID)
                .OrderBy(special => special.m_iValue)]
            : [];

    /// <summary>
    /// The group id is the m_uProductID of the product that the rewards belong to. The rows come in
    /// table order; GetSpecialProductList sorts them by m_iValue.
    /// </summary>
    public static List<SpecialProductInfo> GetSpecialProductListByShopProductId(this SpecialProductTemplate template, uint groupID) =>
        [.. template.Collection.Values.Where(special => special.m_uGroupID == groupID)];

    /// <summary>
    /// Uses the same test as GetSortBannerList, so the count equals the length of that list; change
    /// both together.
    /// </summary>
    public static int GetVisibleBannerCount(this ProductBannerTemplate template) =>
        template.Collection.Values.Count(banner => banner.m_bIsProgress);

    /// <summary>
    /// Only banners in progress, by their order; those with equal numbers stay as in the table.
    /// </summary>
    public static List<ProductBannerInfo> GetSortBannerList(this ProductBannerTemplate template) =>
        [.. template.Collection.Values.Where(banner => banner.m_bIsProgress).OrderBy(banner => banner.m_iBannerOrder)];

    /// <summary>
    /// Both the category and the free mark must match; the result is empty if nothing does.
    /// </summary>
    public static List<GachaStoreInfo> GetFreeGachaList(this GachaStoreTemplate template, GachaCategory category) =>
        [.. template.Collection.Values.Where(gacha => gacha.m_eCategory == category && gacha.m_bIsFree)];

    /// <summary>The odd or the even places of the guild's shop.</summary>
    public static List<uint> GetGuildProductSlot(this GuildStoreTemplate template, bool odd) =>
    [
        .. from product in template.Collection.Values
           where product.m_iSlotSequence % 2 != 0 == odd
           select (uint)product.m_iSlotSequence,
    ];

    // ---- Money

    /// <summary>How much a purse holds at most.</summary>
    public const int MostHonor = 500, MostGold = 999_999_999, MostCash = 99_999_999, MostMileage = 9_999_999;

    /// <summary>What no purchase may bring a purse to; none for those that hold anything.</summary>
    public static int? CeilingOf(MoneyType type) => type switch
    {
        MoneyType.HONOR_POINT => MostHonor,
        MoneyType.GOLD => MostGold,
        MoneyType.CASH => MostCash,
        MoneyType.MILEAGE => MostMileage,
        _ => null,
    };

    /// <summary>The row of a currency; none, or an exception, if there isn't one.</summary>
    public static MoneyInfo? FindContextOfType(this MoneyTemplate template, MoneyType type, bool bThrowException)
    {
        // Compares the currency type, not the row's id, which is what FindContext takes.
        var found = template.Collection.Values.FirstOrDefault(money => money.m_eMoneyType == type);
        if (found == null && bThrowException)
            throw new ClientException.Undefined(
                "Failed to find MoneyInfo of {0} from {1}Template", type, template.GetTemplateType());
        // Null gets here only if bThrowException is false.
        return found;
    }

    /// <summary>
    /// The exclamation mark holds because true makes the search throw instead of returning null. A
    /// missing currency therefore ends in an exception here, while GetPurchasePriceIconPath gives
    /// an empty path.
    /// </summary>
    public static string GetMoneyIconPath(this MoneyTemplate template, MoneyType type) =>
        template.FindContextOfType(type, true)!.m_szIcon;

    /// <summary>
    /// Throws for a missing currency, for the same reason as GetMoneyIconPath.
    /// </summary>
    public static string GetMoneyName(this MoneyTemplate template, MoneyType type) =>
        GetText(template.FindContextOfType(type, true)!.m_uStringTIDRef);

    /// <summary>None for prices that are not paid in a currency of the game.</summary>
    public static MoneyType MoneyOf(PurchasePriceType type) => type switch
    {
        PurchasePriceType.CASH => MoneyType.CASH,
        PurchasePriceType.GOLD => MoneyType.GOLD,
        PurchasePriceType.MILEAGE => MoneyType.MILEAGE,
        PurchasePriceType.HONOR_POINT => MoneyType.HONOR_POINT,
        _ => MoneyType.NONE,
    };

    /// <summary>
    /// The type decides which table the id belongs to, since the same number can occur in both. For
    /// money the id is that of a row, not a MoneyType. An unknown id or another type gives an empty
    /// path.
    /// </summary>
    public static string GetPurchasePriceIconPath(PurchaseItemType type, uint id) => type switch
    {
        PurchaseItemType.MATERIAL => VezTemplateManager.Storage.FindContext(id)?.m_szIcon ?? "",
        PurchaseItemType.MONEY => VezTemplateManager.Money.FindContext(id)?.m_szIcon ?? "",
        _ => "",
    };

    /// <summary>
    /// Chooses the table as GetPurchasePriceIconPath does. An unknown id asks for text 0, while a
    /// type other than these two gives an empty string without a text lookup.
    /// </summary>
    public static string GetPurchasePriceIconName(PurchaseItemType type, uint id) => type switch
    {
        PurchaseItemType.MATERIAL => GetText(VezTemplateManager.Storage.FindContext(id)?.m_uNameStringTIDRef ?? 0),
        PurchaseItemType.MONEY => GetText(VezTemplateManager.Money.FindContext(id)?.m_uStringTIDRef ?? 0),
        _ => "",
    };

    /// <summary>
    /// The two tables keep their tooltips in differently named columns: m_uToolTipStringTIDRef for
    /// a material, m_uToolTipSubStringTIDRef for money.
    /// </summary>
    public static string GetPurchasePriceTooltipMsg(PurchaseItemType type, uint id) => type switch
    {
        PurchaseItemType.MATERIAL => GetText(VezTemplateManager.Storage.FindContext(id)?.m_uToolTipStringTIDRef ?? 0),
        PurchaseItemType.MONEY => GetText(VezTemplateManager.Money.FindContext(id)?.m_uToolTipSubStringTIDRef ?? 0),
        _ => "",
    };
}
