using Engine.Core;
using Engine.Graphics;
using Engine.UI;
using Game.Model;
using Game.UI.Framework;
using Game.UI.Lobby;
using Rules.Tables;
using static Game.UI.Shop.ShopScreens;

namespace Game.UI.Shop;

/// <summary>A product on its shelf. It is grey once no more of it can be bought.</summary>
public sealed class NormalShopItem : Component
{
    const string EVENT_MARK_PATH = "UI/UI_Shop/Ui_Shop_Icon_Event", HOT_MARK_PATH = "UI/UI_Shop/Ui_Shop_Icon_Hot",
        NEW_MARK_PATH = "UI/UI_Shop/Ui_Shop_Icon_New";

    [Content] Text m_ProductNameText, m_BuyLimitText, m_MileageText;
    [Content] Text? m_ProductInfoText, m_ProductCountText;
    [Content] Image m_ProductImage, m_MarkImage;
    [Content] Image? m_RairityImage;
    [Content] GameObject m_BuyLimitObject, m_MileageObject;
    [Content] ExtendedButton m_BuyButton;
    /// <summary>What is in a package.</summary>
    [Content] List<RewardItem> m_contents = [];

    /// <summary>One for each kind of tab, in the order of their kinds.</summary>
    [Content] List<GameObject> m_goEffects = [];
    [Content] UIGrayScale m_UIGrayScale;

    public ShopProductInfo Product { get; private set; } = null!;

    public void SetInfo(ShopProductInfo product)
    {
        Product = product;
        m_ProductNameText.SetText(product.m_uNameStringTIDRef);
        var info = product.m_uInfoStringTIDRef;
        m_ProductInfoText.SetText(info == 0 ? "" : TemplateExtension.GetText(info));
        m_ProductCountText.SetText(product.m_iProductValue > 1 ? $"×{product.m_iProductValue:N0}" : "");
        m_ProductImage.Sprite = Content.Load<Sprite>(product.m_szIcon);
        if (m_contents.Count > 0)
            RewardItem.Fill(m_contents, RewardsOf(product));
        if (m_RairityImage)
        {
            m_RairityImage.Sprite = Content.Load<Sprite>(product.m_szIconRarity);
            m_RairityImage.Show(m_RairityImage.Sprite);
        }
        SetMark(product.m_iMarkType);
        SetLimitInfo();
        SetEffect();
        SetMileageInfo(product.m_iMileageValue);
        SetBuyButton();
    }

    void SetEffect()
    {
        foreach (var (index, effect) in m_goEffects.Index())
            effect.SetActive(index + 1 == MyHero.SelectNormalShopTab);
    }

    void SetMileageInfo(int mileage)
    {
        m_MileageObject.SetActive(mileage > 0);
        m_MileageText.Value = $"+{mileage:N0}";
    }

    void SetBuyButton()
    {
        m_BuyButton.ShowPrice(Product);
        m_UIGrayScale.GrayedOut = MyHero.IsSoldOut(Product);
        m_BuyButton.interactable = !m_UIGrayScale.GrayedOut;
    }

    void SetMark(int type)
    {
        var path = type switch { 1 => EVENT_MARK_PATH, 2 => HOT_MARK_PATH, 3 => NEW_MARK_PATH, _ => null };
        m_MarkImage.Show(path != null);
        if (path != null)
            m_MarkImage.Sprite = Content.Load<Sprite>(path);
    }

    void SetLimitInfo()
    {
        m_BuyLimitObject.SetActive(Product.m_eBuyLimitType != BuyLimitType.NONE);
        var bought = MyHero.GetBuyCount(Product);
        if (m_BuyLimitObject.ActiveSelf)
            m_BuyLimitText.SetTextFormat(Product.m_uBuyLimitStringTIDRef, bought, Product.m_iBuyLimitCount);
    }

    public void OnClickBuy() => Offer(Product);
}
