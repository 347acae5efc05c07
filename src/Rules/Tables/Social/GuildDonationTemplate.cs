/*
 * Holds guild donations by their order in the day, with cost and rewards, and binds them to
 * eGuildDonation.
 */
namespace Rules.Tables;

/// <summary>The first, second and further donation of a day.</summary>
public sealed class GuildDonationInfo : BaseStandardContext
{
    public string m_szDonationIcon = "";
    public int m_iDonationOrder;
    /// <summary>
    /// The currency in which m_iDonationCost is counted.
    /// </summary>
    public MoneyType m_eDonation;
    public int m_iDonationCost;
    public int m_iRewardGuildExp;
    public int m_iRewardGuildCoin;
    public int m_iRewardGuildContribute;
}

public sealed class GuildDonationTemplate : BaseStandardTemplate<GuildDonationInfo>
{
    public override eTemplateType GetTemplateType() => eTemplateType.eGuildDonation;
}
