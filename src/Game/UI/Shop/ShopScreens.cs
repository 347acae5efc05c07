using Game.Model;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Shop;

/// <summary>What the screens of shops and wishes all do.</summary>
public static class ShopScreens
{
    const uint RealMoney = 204010101, NoStore = 204010102;

    /// <summary>Shows what a product holds, and asks whether to buy it.</summary>
    public static void Offer(ShopProductInfo product)
    {
        if (!RefuseRealMoney(product))
            ShopBuyPopupUI.Open(product.m_uID);
    }

    internal static List<RewardInfo> RewardsOf(ShopProductInfo product) =>
        [.. product.GetContents().Select(part => new RewardInfo(part.Type, part.Id, part.Amount))];

    /// <summary>A desktop has no store that could charge it.</summary>
    internal static bool RefuseRealMoney(ShopProductInfo product)
    {
        if (product.m_ePurchasesPriceType != PurchasePriceType.INAPP)
            return false;
        MessagePopupExtension.ConfirmDlg(NoStore);
        return true;
    }

    /// <summary>Words take the place of the price, if there are any.</summary>
    internal static void ShowPrice(this ExtendedButton button, ShopProductInfo product, uint words = 0)
    {
        if (words == 0 && product.m_ePurchasesPriceType == PurchasePriceType.INAPP)
            words = RealMoney;
        button.SetText(words == 0 ? "" : TemplateExtension.GetText(words));
        button.SetActivePrice(words == 0);
        button.SetPrice(product.m_ePurchasesPriceType.GetShopPriceIcon(), product.m_iPurchasePrice);
    }
}
