/*
 * Holds the goods of guild shops with slot, opening level, limit and price in guild coins, and
 * binds them to eGuildStore.
 */
namespace Rules.Tables;

/// <summary>Something that a guild's shop sells.</summary>
public sealed class GuildStoreInfo : BaseStandardContext
{
    public int m_iSlotSequence;
    public int m_iOpenLevel;
    public int m_iLimitCount;
    public RewardType m_eRewardType;
    /// <summary>
    /// Read by m_eRewardType, although it is named for a product.
    /// </summary>
    [By(nameof(m_eRewardType))] public uint m_uProductID;
    public uint m_uNameStringTIDRef;
    public string m_szIcon = "";
    public string m_szRareRewardIcon = "";
    public int m_iProductValue;
    public int m_iGuildCoinValue;
}

public sealed class GuildStoreTemplate : BaseStandardTemplate<GuildStoreInfo>
{
    public override eTemplateType GetTemplateType() => eTemplateType.eGuildStore;
}
