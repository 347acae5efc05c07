/*
 * Holds, for a level of a core, its gold, its added option value and the range of pieces from a
 * break. ItemCoreOptionInfo points to these rows with m_uCoreEnchantTIDRef.
 */
namespace Rules.Tables;

/// <summary>A level of a core.</summary>
public sealed class ItemCoreEnchantInfo : BaseStandardContext
{
    public uint m_uGroupID;
    public CoreType m_eCoreType;
    public int m_iLevel;
    public float m_fAddOptionValue;
    public int m_iEnchantGold;
    public int m_iBreakPieceMin;
    public int m_iBreakPieceMax;
}

public sealed class ItemCoreEnchantTemplate : BaseStandardTemplate<ItemCoreEnchantInfo>
{
    public override eTemplateType GetTemplateType() => eTemplateType.eItemCoreEnchant;
}
