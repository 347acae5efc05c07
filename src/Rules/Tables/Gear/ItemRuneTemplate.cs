/*
 * Describes the runes: their colour, rank and place, their options, and the numbers and gold for
 * promoting, composing, removing and selling them.
 */
namespace Rules.Tables;

/// <summary>A rune.</summary>
public sealed class ItemRuneInfo : BaseStandardContext
{
    public string m_szName = "";
    public uint m_uNameStringTIDRef;
    public string m_szIcon = "";
    public RuneMainType m_eMainClass;
    public RuneSubType m_eSubClass;
    public RuneEquipSlot m_eEquipSlot;
    public GradeType m_eGrade;
    // At 1, each of these forbids what it names.
    public int m_iisBreakBool;
    public int m_iisSellBool;
    public int m_iisComposeBool;
    public int m_iisPromotionBool;
    public uint m_uItemOptionTIDRef;
    /// <summary>
    /// Names a group of ItemOption rows, with m_iRandomOptionNum as the number that goes with it;
    /// m_uItemOptionTIDRef above has no such mark.
    /// </summary>
    [ToGroup(eTemplateType.eItemOption)] public uint m_uRandomItemOptionTIDRef;
    public int m_iRandomOptionNum;
    public int m_iPromotionRuneNum;
    public int m_iPromotionGold;
    /// <summary>
    /// Marked Drawn, as is the reference for composing below; keep the two alike.
    /// </summary>
    [Drawn] public uint m_uPromotionItemRuneProcessTIDRef;
    public int m_iComposeRuneNum;
    public int m_iComposeGold;
    [Drawn] public uint m_uComposeItemRuneProcessTIDRef;
    public int m_iRemoveGold;
    public int m_iSellGold;
    public uint m_uRewardChance;
}

public sealed class ItemRuneTemplate : BaseStandardTemplate<ItemRuneInfo>
{
    public override eTemplateType GetTemplateType() => eTemplateType.eItemRune;
}
