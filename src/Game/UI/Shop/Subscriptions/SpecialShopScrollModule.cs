using Engine.Core;
using Game.UI.Framework;
using Rules.Tables;

namespace Game.UI.Shop;

/// <summary>One reward of a subscription, and how it stands.</summary>
public sealed record SpecialShopScrollDataBase(ShopProductInfo Product, SpecialProductInfo ProductInfo)
{
    public bool IsAtOnce => ProductInfo.m_eTermsGetDivisionType == TermsGetDivisionType.IMMEDIATELY;

    /// <summary>Ids rise in the order in which rewards fall due. A subscription that has given all is gone.</summary>
    public bool IsReceived
    {
        get
        {
            if (!MyHero.DicSpecialProductInfo.TryGetValue(Product.m_uID, out var owned))
                return MyHero.IsSoldOut(Product);
            if (IsAtOnce)
                return !owned.ProductsImmediately;
            return ProductInfo.m_uID < owned.ShouldReceiveTemplateId
                || ProductInfo.m_uID == owned.ShouldReceiveTemplateId && owned.WhetherToRecvProducts;
        }
    }

    public bool IsDue => MyHero.DicSpecialProductInfo.TryGetValue(Product.m_uID, out var owned) && !IsReceived
        && (IsAtOnce || ProductInfo.m_uID == owned.ShouldReceiveTemplateId && owned.GetAcquisitionCondition(MyHero));
}

/// <summary>The rewards of a subscription; those that can be taken come first.</summary>
public sealed class SpecialShopScrollModule : ListModule<SpecialShopScrollDataBase>
{
    [Content] GameObject m_MainObject;

    /// <param name="product">None hides it.</param>
    public void ShowRewards(ShopProductInfo? product)
    {
        m_MainObject.SetActive(product != null);
        if (product == null)
            return;
        var rewards = Tables.SpecialProduct.GetSpecialProductListByShopProductId(product.m_uProductID);
        Show([.. rewards.Select(reward => new SpecialShopScrollDataBase(product, reward))
            .OrderBy(row => !row.IsDue).ThenBy(row => row.ProductInfo.m_iValue)]);
    }
}
