using Engine.Core;
using Engine.Graphics;
using Engine.UI;
using Game.Model;
using Game.UI.Framework;
using Rules.Tables;
using static Game.UI.Shop.ShopScreens;

namespace Game.UI.Shop;

/// <summary>
/// A tab of the special shop: its product, and what that brings. Where everybody gets a smaller one, the two stand side
/// by side.
/// </summary>
public sealed class SpecialShopProductModule : MonoUIModule
{
    const uint Subscribed = 200020057;

    [Content] SpecialShopScrollModule m_SpecialProductScrollModule = new();
    [Content] SpecialShopScrollModule m_SpecialProductMultiyScrollModule_Left = new();
    [Content] SpecialShopScrollModule m_SpecialProductMultiyScrollModule_Right = new();
    [Content] Image m_BannerImage;
    [Content] Text m_BannerTitleText, m_BannerInfoText;
    [Content] ExtendedButton m_PurchaseButton;
    [Content] GameObject m_PurchaseButtonLight;

    ShopProductInfo? m_lead;

    public void OnEnter(ShopInfo tab)
    {
        OnEnter();
        m_lead = Tables.ShopProduct.GetSpecialProductInfo(tab.m_uShopProductTIDRef);
        if (m_lead != null)
            SetBanner(tab, m_lead);
        var pair = Tables.ShopProduct.GetGrowMultiProductInfo(tab.m_uShopProductTIDRef);
        m_SpecialProductScrollModule.ShowRewards(pair == null ? m_lead : null);
        m_SpecialProductMultiyScrollModule_Left.ShowRewards(pair?.Find(IsFree));
        m_SpecialProductMultiyScrollModule_Right.ShowRewards(pair?.FindLast(product => !IsFree(product)));

        static bool IsFree(ShopProductInfo product) => product.m_ePurchasesPriceType == PurchasePriceType.AUTO_PURCHASE;
    }

    void SetBanner(ShopInfo tab, ShopProductInfo product)
    {
        m_BannerImage.Sprite = Content.Load<Sprite>(tab.m_szBanner);
        m_BannerTitleText.SetText(product.m_uNameStringTIDRef);
        m_BannerInfoText.SetText(product.m_uInfoStringTIDRef);
        var isOwned = MyHero.DicSpecialProductInfo.ContainsKey(product.m_uID);
        m_PurchaseButton.ShowPrice(product, isOwned ? Subscribed : 0);
        m_PurchaseButton.interactable = !isOwned && !MyHero.IsSoldOut(product);
        m_PurchaseButtonLight.SetActive(m_PurchaseButton.interactable);
    }

    protected override void OnFrame()
    {
        m_SpecialProductScrollModule.OnUpdate();
        m_SpecialProductMultiyScrollModule_Left.OnUpdate();
        m_SpecialProductMultiyScrollModule_Right.OnUpdate();
    }

    public void OnClickPurchase()
    {
        if (m_lead != null)
            Offer(m_lead);
    }
}
