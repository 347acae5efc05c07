using Engine.Core;
using Engine.Graphics;
using Engine.UI;
using Game.App;
using Game.Model;
using Game.UI.Framework;
using Game.UI.Lobby;
using Rules.Tables;
using static Game.UI.Shop.ShopScreens;

namespace Game.UI.Shop;

/// <summary>
/// Shows what a product holds and costs, and buys it. It is opened with the product's id, and the reply closes it.
/// </summary>
public sealed class ShopBuyPopupUI : UIPopup
{
    const uint Cash = 1200114, Gold = 1200115, SoMany = 200020053;
    const uint WontFit = 200020040, GoToShop = 200020038, NoMileage = 200020056, NoHonor = 200020055;
    const int ChancesArticle = 5;

    [Content] Text m_BuyPopupProductNameText, m_NoramlPriceText, m_ProductInfoText;
    [Content] Image m_BuyPopupProductImage, m_NoramlPriceImage;
    [Content] Image? m_RairityImage;
    [Content] ExtendedButton m_btnRatePackage;
    [Content] PolicyModule m_PolicyModule;
    [Content] RewardItem m_objItemPrefab;
    [Content] ScrollView m_ShopBuyScrollRect;

    readonly List<RewardItem> m_packageItemList = [];
    ShopProductInfo? m_ShopProductInfo;

    public override PopupUIType GetPopupUIType() => PopupUIType.ShopBuyPopupUI;

    public static void Open(uint product) => Bus?.ShowHighPopupUI(PopupUIType.ShopBuyPopupUI, product);

    protected override void OnShowPopup(object? obj)
    {
        m_ShopProductInfo = Tables.ShopProduct.FindContext(Convert.ToUInt32(obj));
        if (m_ShopProductInfo is not { } product)
        {
            VezLogManager.Error("ShopBuyPopupUI : m_ShopProductInfo is null.");
            return;
        }
        m_PolicyModule.OnEnter();
        SetPopupInfo(product);
        SetProductList(product);
    }

    void SetPopupInfo(ShopProductInfo product)
    {
        m_BuyPopupProductNameText.SetText(product.m_uNameStringTIDRef);
        m_BuyPopupProductImage.Sprite = Content.Load<Sprite>(product.m_szIcon);
        if (m_RairityImage)
        {
            m_RairityImage.Sprite = Content.Load<Sprite>(product.m_szIconRarity);
            m_RairityImage.Show(m_RairityImage.Sprite);
        }
        m_NoramlPriceImage.Sprite = product.m_ePurchasesPriceType.GetShopPriceIcon();
        m_NoramlPriceImage.Show(m_NoramlPriceImage.Sprite);
        m_NoramlPriceText.Value = CanPay(product)
            ? $"{product.m_iPurchasePrice:N0}"
            : $"<color=Bad>{product.m_iPurchasePrice:N0}</color>";
        m_btnRatePackage.SetActive(product.m_bisRandomProduct);
    }

    void SetProductList(ShopProductInfo product)
    {
        var contents = RewardsOf(product);
        while (m_packageItemList.Count < contents.Count)
            m_packageItemList.Add(Instantiate(m_objItemPrefab, m_ShopBuyScrollRect.Content));
        RewardItem.Fill(m_packageItemList, contents);
        m_ShopBuyScrollRect.Content.AnchoredPosition = default;
        m_ProductInfoText.Show(product.IsSubscription());
        if (product.IsSubscription())
            m_ProductInfoText.SetText(product.m_uInfoStringTIDRef);
    }

    static bool CanPay(ShopProductInfo product) =>
        TemplateExtension.IsPurchasePriceEnough(product.m_ePurchasesPriceType, product.m_iPurchasePrice);

    public void OnClickPurchase()
    {
        if (m_ShopProductInfo is not { } product || RefuseRealMoney(product))
            return;
        if (product.IsPurchasePriceMax() is not "" and var why)
            MessagePopupExtension.SystemDlg(TemplateExtension.GetTextFormat(WontFit, why));
        else if (CanPay(product))
            Web?.ReqPurchaseShop(product.m_uID);
        else
        {
            OnClickHidePopupUI();
            TellShortage(product.m_ePurchasesPriceType);
        }
    }

    static void TellShortage(PurchasePriceType price)
    {
        switch (price)
        {
            case PurchasePriceType.CASH: OfferTab(Cash, ShopTapType.CASH_TAP); break;
            case PurchasePriceType.GOLD: OfferTab(Gold, ShopTapType.GOLD_TAP); break;
            case PurchasePriceType.MILEAGE: MessagePopupExtension.SystemDlg(NoMileage); break;
            case PurchasePriceType.HONOR_POINT: MessagePopupExtension.SystemDlg(NoHonor); break;
        }

        static void OfferTab(uint money, ShopTapType tab)
        {
            var question = TemplateExtension.GetTextFormat(GoToShop, TemplateExtension.GetText(money));
            MessagePopupExtension.ConfirmDlg(question, () => ShowTab(tab), null);
        }
    }

    /// <summary>Shows a tab of the general shop, wherever the product was offered.</summary>
    static void ShowTab(ShopTapType tab)
    {
        if (Screens.FindActivePopupUI(PopupUIType.LobbyShopNormalPopupUI))
        {
            Bus?.OnChangeShopToggle(tab);
            return;
        }
        // The special shop goes when the general one comes, so that a refusal leaves the player where he is.
        Screens.HidePopupUI(PopupUIType.LobbyShopPromotionPopupUI);
        if (tab == ShopTapType.CASH_TAP)
            MyHero.IsSpecialShopNotEnoughMoney = true;
        else
            Now.MoveNormalShopTabType = tab;
        Web?.ReqEnterPurchaseNormalShop();
    }

    public void LinkCafe() => Community.OpenArticle(ChancesArticle);

    /// <summary>A part of a package in words; "" for what is neither money nor material.</summary>
    public static string GetPackageProductStringBuilder(PurchaseItemType type, uint id, int count) =>
        type is PurchaseItemType.MONEY or PurchaseItemType.MATERIAL
            ? TemplateExtension.GetTextFormat(SoMany, TemplateExtension.GetPurchasePriceIconName(type, id), count)
            : "";
}
