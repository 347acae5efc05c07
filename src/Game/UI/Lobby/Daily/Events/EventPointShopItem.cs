using Engine.Core;
using Engine.Graphics;
using Engine.UI;
using Game.App;
using Game.Model;
using Game.UI.Framework;
using Rules.Tables;

namespace Game.UI.Lobby;

/// <summary>A product of an event's shop.</summary>
public sealed class EventPointShopItem : BaseScrollItem
{
    const uint Buy = 204010001;
    const float SecondsToRead = 3;

    [Content] Text m_ProductNameText, m_txtAmount, m_BuyLimitText;
    [Content] Image m_ProductImage;
    [Content] ExtendedButton m_BuyButton;
    [Content] UIGrayScale m_grayScale;

    ShopProductInfo? m_productInfo;

    StorageInfo Money => Tables.Storage.FindContext(m_productInfo!.m_uPurchasePriceTIDRef, true)!;

    public override void SetInfo<T>(T data, IScrollReceiver? receiver)
    {
        if (data is not ShopProductInfo product)
            return;
        m_productInfo = product;
        ITEM_ID = product.m_uID;
        m_ProductNameText.SetText(product.m_uNameStringTIDRef);
        m_txtAmount.Value = product.m_iProductValue > 1 ? CommonUtil.Amount(product.m_iProductValue) : "";
        CommonUtil.SetIcon(product.m_szIcon, m_ProductImage);
        var isLimited = product.m_eBuyLimitType != BuyLimitType.NONE;
        var bought = MyHero.GetBuyCount(product);
        m_BuyLimitText.Show(isLimited);
        if (isLimited)
            m_BuyLimitText.SetTextFormat(product.m_uBuyLimitStringTIDRef, bought, product.m_iBuyLimitCount);
        m_BuyButton.SetPrice(VezAssetBundleManager.ResourcesLoad<Sprite>(Money.m_szIcon), product.m_iPurchasePrice);
        m_grayScale.GrayedOut = MyHero.IsSoldOut(product);
        m_BuyButton.interactable = !m_grayScale.GrayedOut;
    }

    public void PurchasePointProduct()
    {
        var product = m_productInfo!;
        var price = product.m_iPurchasePrice;
        if (MyHero.GetEventMoneyValue(Money.m_uID) < price)
        {
            var money = TemplateExtension.GetText(Money.m_uNameStringTIDRef);
            MessagePopupExtension.SystemDlg(TemplateExtension.GetTextFormat(Texts.NotEnoughOf, money), SecondsToRead);
            return;
        }
        var question = TemplateExtension.GetTextFormat(Texts.ReallyBuy, m_ProductNameText.Value);
        MessagePopupExtension.BuyDlg(TemplateExtension.GetText(Buy), question, Money.m_uID, price,
            () => Web?.ReqPurchaseShop(product.m_uID), null);
    }
}
