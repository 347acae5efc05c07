/*
 * Holds the wishes: the price as a currency and an amount, the points they earn, and the terms for
 * free and blessed ones. GachaStoreTemplate binds the rows to eGachaStore.
 */
namespace Rules.Tables;

/// <summary>A wish: its price, and what it may bring.</summary>
public sealed class GachaStoreInfo : BaseStandardContext
{
    public uint m_uTitleStringTIDRef;
    public string m_szIcon = "";
    public uint m_uDescStringTIDRef;
    public bool m_bIsBless;
    public int m_iBlessFixCount;
    public GachaCategory m_eCategory;
    public GachaType m_eGachaType;
    public MoneyType m_eMoney;
    public int m_iMoneyValue;
    public GachaPoint m_eGachaPoint;
    public int m_iGachaPointValue;
    public int m_iBlessCashValue;
    public bool m_bIsFree;
    public int m_iFreeResetTime;
    /// <summary>
    /// The plain and the blessed wish refer to separate reward groups, so a change to one leaves
    /// the other as it is.
    /// </summary>
    [Drawn] public uint m_uRandomRewardTGIDRef;
    [Drawn] public uint m_uBlessRandomRewardTGIDRef;
}

public sealed class GachaStoreTemplate : BaseStandardTemplate<GachaStoreInfo>
{
    public override eTemplateType GetTemplateType() => eTemplateType.eGachaStore;
}
