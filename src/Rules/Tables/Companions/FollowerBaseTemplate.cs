/*
 * Defines the followers and their summoning cost. Each row leads on to two groups, its promotion
 * steps and its buffs, which are kept in tables of their own with one row for each grade.
 */
namespace Rules.Tables;

/// <summary>A follower, as it is summoned.</summary>
public sealed class FollowerBaseInfo : BaseStandardContext
{
    public uint m_uNameStringTIDRef;
    public uint m_uInfoStringTIDRef;
    public string m_szBigIcon = "";
    public string m_szSmallIcon = "";
    public uint m_uSoulStoneTIDRef;
    public int m_iSummonSoulStone;
    public int m_iSummonGold;
    /// <summary>
    /// The attribute overrides the name: TIDRef alone would mean a single row, but [ToGroup] makes
    /// a value of 5 stand for the FollowerPromotion rows whose m_uGroupID is 5.
    /// </summary>
    [ToGroup(eTemplateType.eFollowerPromotion)] public uint m_uFollowerPromotionTIDRef;
    [ToGroup(eTemplateType.eFollowerBuff)] public uint m_uFollowerBuffTIDRef;
    public int m_iOrder;
    public uint m_uFollowerMonsterResourceTIDRef;
    public float m_fSpawnAniRotation;
    public string m_szPreview = "";
}

public sealed class FollowerBaseTemplate : BaseStandardTemplate<FollowerBaseInfo>
{
    public override eTemplateType GetTemplateType() => eTemplateType.eFollowerBase;
}
