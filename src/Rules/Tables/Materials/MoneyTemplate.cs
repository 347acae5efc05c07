namespace Rules.Tables;

/// <summary>A kind of money: its icon and name.</summary>
public sealed class MoneyInfo : BaseStandardContext
{
    public uint m_uStringTIDRef;
    public string m_szIcon = "";
    public MoneyType m_eMoneyType;
    public uint m_uToolTipSubStringTIDRef;
}

public sealed class MoneyTemplate : BaseStandardTemplate<MoneyInfo>
{
    public override eTemplateType GetTemplateType() => eTemplateType.eMoney;
}
