/*
 * Describes the pages that hold runes, with the level, gold and cash for opening them. The places
 * on a page are rows of ItemRuneSlotTemplate, which a page names by their group.
 */
namespace Rules.Tables;

/// <summary>A page for runes, and what opens it.</summary>
public sealed class ItemRunePageInfo : BaseStandardContext
{
    public uint m_uNameStringTIDRef;
    public string m_szIcon = "";
    public string m_szImage = "";
    public InventoryType m_eMainClass;
    public int m_iSlotSequence;
    [ToGroup(eTemplateType.eItemRuneSlot)] public uint m_uItemRuneSlotTIDRef;
    public int m_iMaxSlot;
    public int m_iOpenLevel;
    public int m_iGoldOpen;
    public int m_iCashOpen;
}

public sealed class ItemRunePageTemplate : BaseStandardTemplate<ItemRunePageInfo>
{
    public override eTemplateType GetTemplateType() => eTemplateType.eItemRunePage;
}
