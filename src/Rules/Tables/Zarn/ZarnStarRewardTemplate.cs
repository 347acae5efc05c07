/*
 * Holds the rewards for stars in Zarn as rows, one set for a part, level and mode taken together.
 * Each row has three steps, and each step gives another kind of thing.
 */
namespace Rules.Tables;

/// <summary>What the stars of a part of Zarn give.</summary>
public sealed class ZarnStarRewardInfo : BaseStandardContext
{
    public ZarnCategory m_eZarnCategory;
    public ZarnLevel m_eZarnLevel;
    public ModeType m_eModeType;
    /// <summary>
    /// First step, which gives gold; the second gives a storage item in some number, the third a
    /// cash bonus.
    /// </summary>
    public int m_iNeedValue1;
    public int m_iGold;
    public uint m_uRewardStringTIDRef1;
    public int m_iNeedValue2;
    public uint m_uStorageTIDRef;
    public int m_iStorageValue;
    public uint m_uRewardStringTIDRef2;
    public int m_iNeedValue3;
    public int m_iCashBonus;
    public uint m_uRewardStringTIDRef3;
}

public sealed class ZarnStarRewardTemplate : BaseStandardTemplate<ZarnStarRewardInfo>
{
    public override eTemplateType GetTemplateType() => eTemplateType.eZarnStarReward;
}
