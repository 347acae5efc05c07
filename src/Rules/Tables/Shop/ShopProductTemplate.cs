/*
 * Holds what the shop sells: where it is shown, what the buyer gets, what it costs, how often it
 * may be bought and how it is received. ShopInfo reaches these rows by group, and
 * ShopProductTemplate binds them to eShopProduct.
 */
namespace Rules.Tables;

/// <summary>Something that the shop sells.</summary>
public sealed class ShopProductInfo : BaseStandardContext
{
    public string m_szName = "";
    public int m_iProductOrder;
    public uint m_uGroupID;
    public uint m_uNameStringTIDRef;
    public string m_szIcon = "";
    public string m_szIconRarity = "";
    public uint m_uInfoStringTIDRef;
    /// <summary>In its corner: 1 "event", 2 "hot", 3 "new".</summary>
    public int m_iMarkType;
    public ShopType m_eShopType;
    public SubscriptionType m_eSubscriptionType;
    public ShopProductType m_eShopProductType;
    /// <summary>
    /// Read by m_eShopProductType, whose numbers differ from RewardType: MATERIAL is 3 here and 2
    /// there.
    /// </summary>
    [By(nameof(m_eShopProductType))] public uint m_uProductID;
    public int m_iProductValue;
    public int m_iMileageValue;
    public PurchasePriceType m_ePurchasesPriceType;
    /// <summary>
    /// Points at a storage row, which the name does not tell; the attribute does.
    /// </summary>
    [To(eTemplateType.eStorage)] public uint m_uPurchasePriceTIDRef;
    public int m_iPurchasePrice;
    public string m_szGoogleProductID = "";
    public string m_sziOSProductID = "";
    /// <summary>
    /// Three fields make the limit: the span, whether hero or account is counted, and the count.
    /// </summary>
    public BuyLimitType m_eBuyLimitType;
    public BuyLimitApply m_eBuyLimitApply;
    public int m_iBuyLimitCount;
    public uint m_uBuyLimitStringTIDRef;
    /// <summary>At 1 it is on sale.</summary>
    public int m_iisSellProgressBool;
    public PostRecvType m_ePostRecvType;
    public bool m_bIsRecvProgress;
    /// <summary>
    /// A date kept as text, empty unless the row sets it.
    /// </summary>
    public string m_szEventEndDate = "";
    public SpecialProductType m_eSpecialProductType;
    public bool m_bisRandomProduct;
}

public sealed class ShopProductTemplate : BaseStandardTemplate<ShopProductInfo>
{
    public override eTemplateType GetTemplateType() => eTemplateType.eShopProduct;
}
