/*
 * Holds the contents of bundles, a row for each thing, tied together by m_uGroupID.
 */
namespace Rules.Tables;

/// <summary>One of the things in a bundle.</summary>
public sealed class PackageProductInfo : BaseStandardContext
{
    public uint m_uGroupID;
    public PurchaseItemType m_ePurchaseItemType;
    /// <summary>
    /// Read by m_ePurchaseItemType: a currency for MONEY, a material for MATERIAL.
    /// </summary>
    [By(nameof(m_ePurchaseItemType))] public uint m_uPurchaseID;
    public int m_iPurchaseValue;
}

public sealed class PackageProductTemplate : BaseStandardTemplate<PackageProductInfo>
{
    public override eTemplateType GetTemplateType() => eTemplateType.ePackageProduct;
}
