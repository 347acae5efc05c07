/*
 * Holds the shop's banners: the picture with its order and group, and the texts and images of the
 * product behind it. ProductBannerTemplate binds the rows to eProductBanner.
 */
namespace Rules.Tables;

/// <summary>A picture in the shop that leads to a product.</summary>
public sealed class ProductBannerInfo : BaseStandardContext
{
    public BannerType m_eBannerType;
    /// <summary>
    /// The post, event and product references stand side by side; m_eBannerType tells the kinds of
    /// banner apart.
    /// </summary>
    public uint m_uBannerCafePostTIDRef;
    public uint m_uBannerEventContentTIDRef;
    public int m_iBannerOrder;
    public uint m_uBannerGroupID;
    public uint m_uBannerStringTIDRef;
    public string m_szBannerImg = "";
    public uint m_uDetailTitleStringTIDRef;
    public uint m_uProductShopProductTIDRef;
    public uint m_uProductNameStringTIDRef;
    public uint m_uProductDetailStringTIDRef;
    public string m_szProductDiscountImg = "";
    /// <summary>
    /// Text, not a number, so it has to be parsed before any reckoning.
    /// </summary>
    public string m_szProductDiscountRate = "";
    public string m_szProductImg = "";
    public bool m_bIsProgress;
}

public sealed class ProductBannerTemplate : BaseStandardTemplate<ProductBannerInfo>
{
    public override eTemplateType GetTemplateType() => eTemplateType.eProductBanner;
}
