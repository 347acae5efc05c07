using Engine.Core;
using Engine.UI;
using Game.Model;
using Game.UI.Framework;
using Game.UI.Shop;
using Rules.Tables;

namespace Game.UI.Lobby;

/// <summary>One product of an offer. It buys nothing itself: its button opens the shop's own question.</summary>
public sealed class PromotionItemModule : Component
{
    const string None = "0";

    [Content] Text m_txtProductName, m_txtProductList, m_txtSaleInfo, m_BuyLimitText;
    [Content] Image m_ImageProduct, m_ImageSaleInfo;
    [Content] ExtendedButton m_BuyButton;
    [Content] UIGrayScale m_UIGrayScale;
    [Content] EffectSpot m_effectsEvent, m_effectsProductImage;

    uint productId;

    /// <param name="data">None hides it.</param>
    public void SetData(ProductBannerInfo? data)
    {
        GameObject.SetActive(data != null);
        if (data == null)
            return;
        m_txtProductName.SetText(data.m_uProductNameStringTIDRef);
        m_txtProductList.SetText(data.m_uProductDetailStringTIDRef);
        CommonUtil.SetIcon(data.m_szProductImg, m_ImageProduct);
        var isOnSale = data.m_szProductDiscountImg is not (None or "");
        m_ImageSaleInfo.Show(isOnSale);
        if (isOnSale)
            CommonUtil.SetIcon(data.m_szProductDiscountImg, m_ImageSaleInfo);
        m_effectsEvent.Keep(isOnSale);
        m_effectsProductImage.Keep(isOnSale);
        m_txtSaleInfo.Show(data.m_szProductDiscountRate is not (None or ""));
        m_txtSaleInfo.Value = data.m_szProductDiscountRate + "%";

        productId = data.m_uProductShopProductTIDRef;
        var product = Tables.ShopProduct.FindContext(productId, true)!;
        var isSoldOut = MyHero.IsSoldOut(product);
        m_BuyLimitText.Show(product.m_eBuyLimitType != BuyLimitType.NONE);
        m_BuyLimitText.Value = $"{MyHero.GetBuyCount(product)}/{product.m_iBuyLimitCount}";
        m_BuyButton.SetPrice(product.m_ePurchasesPriceType.GetShopPriceIcon(), product.m_iPurchasePrice);
        m_UIGrayScale.GrayedOut = isSoldOut;
        m_BuyButton.interactable = !isSoldOut;
    }

    public void OnClickBuy() => ShopBuyPopupUI.Open(productId);
}
