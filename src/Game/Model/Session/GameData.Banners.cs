using Rules.Tables;

namespace Game.Model;

/// <summary>Banners and help pages.</summary>
partial class GameData
{
    readonly Queue<BannerData> m_QueueFirstOpenBanner = [];
    OrderedDictionary<uint, BannerData>? banners;

    /// <summary>All banners in the order in which they are shown, by the group of their rows.</summary>
    public OrderedDictionary<uint, BannerData> m_dicBannerInfo => banners ??= SetBannerInfo();

    static OrderedDictionary<uint, BannerData> SetBannerInfo()
    {
        var ring = new OrderedDictionary<uint, BannerData>();
        var rows = Tables.ProductBanner.Collection.Values;
        foreach (var row in rows.Where(row => row.m_bIsProgress).OrderBy(row => row.m_iBannerOrder))
            if (ring.TryGetValue(row.m_uBannerGroupID, out var banner))
                banner.SetBannerData(row);
            else
                ring.Add(row.m_uBannerGroupID, new(row));
        for (var i = 0; i < ring.Count; i++)
            ring.GetAt(i).Value.nextBanner = ring.GetAt((i + 1) % ring.Count).Value;
        return ring;
    }

    /// <summary>
    /// Queues the offers that a player sees on the first visit to the lobby. False if there are none.
    /// </summary>
    public bool SetFirstOpenBannerData()
    {
        m_QueueFirstOpenBanner.Clear();
        foreach (var banner in m_dicBannerInfo.Values)
            if (banner.m_eBannerType == BannerType.PRODUCT)
                m_QueueFirstOpenBanner.Enqueue(banner);
        return m_QueueFirstOpenBanner.Count > 0;
    }

    /// <summary>The next of the offers that <see cref="SetFirstOpenBannerData"/> has queued.</summary>
    public BannerData? GetfirstOpenProductBannerData() =>
        m_QueueFirstOpenBanner.TryDequeue(out var banner) ? banner : null;

    /// <summary>The help pages in a language, or else in English.</summary>
    public static CafePostInfo? GetHelpInfo(string code)
    {
        var pages = Tables.Help.Collection.Values;
        return pages.FirstOrDefault(page => page.m_szLanguageCode == code)
            ?? pages.FirstOrDefault(page => page.m_szLanguageCode == "en");
    }
}
