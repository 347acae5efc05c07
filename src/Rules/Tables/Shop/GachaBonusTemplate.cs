/*
 * Holds what collected wishing points give, in three steps that lie side by side in one row.
 * GachaBonusTemplate binds the rows to eGachaBonus.
 */
namespace Rules.Tables;

/// <summary>The three boxes that points of a wishing stone open.</summary>
public sealed class GachaBonusInfo : BaseStandardContext
{
    public uint m_uTitleStringTIDRef;
    public bool m_bIsReset;
    public GachaPoint m_eGachaPoint;
    /// <summary>
    /// Fields that end in the same digit make up one box: its name, the points it takes and two
    /// storage references.
    /// </summary>
    public uint m_uNameStringTIDRef1;
    public int m_iGachaPointValue1;
    public uint m_uFirstStorageTIDRef1;
    public uint m_uSecondStorageTIDRef1;
    public uint m_uNameStringTIDRef2;
    public int m_iGachaPointValue2;
    public uint m_uFirstStorageTIDRef2;
    public uint m_uSecondStorageTIDRef2;
    public uint m_uNameStringTIDRef3;
    public int m_iGachaPointValue3;
    public uint m_uFirstStorageTIDRef3;
    public uint m_uSecondStorageTIDRef3;
}

public sealed class GachaBonusTemplate : BaseStandardTemplate<GachaBonusInfo>
{
    public override eTemplateType GetTemplateType() => eTemplateType.eGachaBonus;
}
