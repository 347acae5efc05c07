/*
 * Holds the levels of the workshop as rows of plain fields: icon and effect, the money and charge
 * of a craft, and five string references. ManufactureLevelTemplate only tells its generic base
 * that the table is eManufactureLevel.
 */
namespace Rules.Tables;

/// <summary>A level of the workshop.</summary>
public sealed class ManufactureLevelInfo : BaseStandardContext
{
    public int m_iManufactureLevel;
    public string m_szIcon = "";
    public string m_szeffect = "";
    public MoneyType m_eMoneyType;
    public uint m_uMoneyTIDRef;
    public int m_iCraftCharge;
    public uint m_uCraftListInfoStringTIDRef1;
    public uint m_uCraftListInfoStringTIDRef2;
    public uint m_uCraftListInfoStringTIDRef3;
    public uint m_uCraftListInfoStringTIDRef4;
    public uint m_uCraftListInfoStringTIDRef5;
}

public sealed class ManufactureLevelTemplate : BaseStandardTemplate<ManufactureLevelInfo>
{
    public override eTemplateType GetTemplateType() => eTemplateType.eManufactureLevel;
}
