/*
 * Lists the places on rune pages; those of one page share the m_uGroupID that ItemRunePageInfo
 * refers to.
 */
namespace Rules.Tables;

/// <summary>A place on a page for runes.</summary>
public sealed class ItemRuneSlotInfo : BaseStandardContext
{
    public uint m_uGroupID;
    public RuneEquipSlot m_eSlotType;
    public int m_iSlotSequence;
}

public sealed class ItemRuneSlotTemplate : BaseStandardTemplate<ItemRuneSlotInfo>
{
    public override eTemplateType GetTemplateType() => eTemplateType.eItemRuneSlot;
}
