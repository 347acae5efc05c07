/*
 * Defines the cost of each follower grade, in soul stones and gold.
 */
namespace Rules.Tables;

/// <summary>What it takes to reach a follower's grade.</summary>
public sealed class FollowerPromotionInfo : BaseStandardContext
{
    public uint m_uGroupID;
    public GradeType m_eGrade;
    public uint m_uSoulStoneTIDRef;
    public int m_iPromotionSoulStone;
    public int m_iPromotionGold;
}

/// <summary>
/// The inherited FindContext goes by m_uID; the rows of a group have to be picked from Collection
/// by m_uGroupID.
/// </summary>
public sealed class FollowerPromotionTemplate : BaseStandardTemplate<FollowerPromotionInfo>
{
    public override eTemplateType GetTemplateType() => eTemplateType.eFollowerPromotion;
}
