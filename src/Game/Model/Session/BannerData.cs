using Rules.Tables;

namespace Game.Model;

/// <summary>A banner of the lobby. Each links to the next one, and the last to the first.</summary>
public sealed class BannerData
{
    public readonly string m_szBannerImg;
    ProductBannerInfo row;

    public BannerData(ProductBannerInfo info)
    {
        m_szBannerImg = info.m_szBannerImg;
        SetBannerData(info);
    }

    public BannerType m_eBannerType => row.m_eBannerType;

    /// <summary>Which of the posts about news it opens, from 1 on.</summary>
    public uint m_uBannerCafePostTIDRef => row.m_uBannerCafePostTIDRef;

    public uint m_EventId => row.m_uBannerEventContentTIDRef;

    public uint m_uBannerGroupID => row.m_uBannerGroupID;

    public uint m_uDetailTitleStringTIDRef => row.m_uDetailTitleStringTIDRef;

    public uint m_uBannerStringTIDRef => row.m_uBannerStringTIDRef;

    /// <summary>What it offers, by the ids of their shop products.</summary>
    public OrderedDictionary<uint, ProductBannerInfo> dicProduct { get; } = [];

    public BannerData nextBanner { get; internal set; }

    /// <summary>
    /// Adds another row of the same banner: it brings one more product, and its words hold. The picture stays.
    /// </summary>
    internal void SetBannerData(ProductBannerInfo info)
    {
        row = info;
        if (info.m_eBannerType == BannerType.PRODUCT)
            dicProduct[info.m_uProductShopProductTIDRef] = info;
    }
}
