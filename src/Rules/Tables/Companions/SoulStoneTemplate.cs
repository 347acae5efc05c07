/*
 * Defines the soul stones, to which follower summoning, follower promotion and rewards of kind
 * SOULSTONE refer by m_uID.
 */
namespace Rules.Tables;

/// <summary>The soul stones of a follower.</summary>
public sealed class SoulStoneInfo : BaseStandardContext
{
    public string m_szMemo = "";
    public uint m_uNameStringTIDRef;
    public string m_szIcon = "";
    public int m_iSellGold;
    /// <summary>
    /// A uint like the ids, but its name has no reference ending, so Reference.Of answers null and
    /// it counts as a plain number.
    /// </summary>
    public uint m_uRewardChance;
    public uint m_uMaterialRootTIDRef;
    public SoulstoneCardEffect m_eSoulstoneCardEffect;
    public uint m_uToolTipStringTIDRef;
}

public sealed class SoulStoneTemplate : BaseStandardTemplate<SoulStoneInfo>
{
    public override eTemplateType GetTemplateType() => eTemplateType.eSoulStone;
}
