/*
 * Holds the tabs of the shop with their order, and binds them to eShop.
 */
namespace Rules.Tables;

/// <summary>A tab of the shop.</summary>
public sealed class ShopInfo : BaseStandardContext
{
    public int m_iTapOrder;
    public uint m_uNameStringTIDRef;
    public ShopType m_eShopType;
    public ShopTapType m_eShopTapType;
    /// <summary>
    /// Names a group, not one product: a tab shows the ShopProductInfo rows with this m_uGroupID.
    /// </summary>
    [ToGroup(eTemplateType.eShopProduct)] public uint m_uShopProductTIDRef;
    public string m_szBanner = "";
}

public sealed class ShopTemplate : BaseStandardTemplate<ShopInfo>
{
    public override eTemplateType GetTemplateType() => eTemplateType.eShop;
}
