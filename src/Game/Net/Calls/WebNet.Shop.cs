using Game.App;
using Game.Tables;
using Game.UI.Framework;
using OvrinProtocol;

namespace Game.Net;

/// <summary>The shops. One opens when the server has said what has been bought there so far.</summary>
partial class WebNet
{
    const uint IsYours = 204010008;

    public void ReqEnterPurchaseNormalShop() => EnterShop(ShopType.GENERAL_SHOP);

    public void ReqEnterPurchaseSpecialShop() => EnterShop(ShopType.SPECIAL_SHOP);

    public void ReqEnterPurchaseEventShop() => EnterShop(ShopType.EVENT_SHOP);

    void EnterShop(ShopType type) => SendRequest(MsgID.MsgEnterPurchaseShop, new EnterPurchaseShopRequest { ShopType = (int)type });

    void ResEnterPurchaseShop(EnterPurchaseShopResponse reply)
    {
        var (type, hero, game, proxy) = ((ShopType)reply.ShopType, VezDataManager.Hero, VezDataManager.GameData, VezProxyManager.GetGameProxy());
        hero.ApplyShopLimit(reply.DicShopLimit);
        switch (type)
        {
            // Whoever came by a banner is shown what it promised, by that banner.
            case ShopType.GENERAL_SHOP when !game.IsNormalShopOpenByBanner:
                proxy?.ShowPopupUI(PopupUIType.LobbyShopNormalPopupUI);
                break;
            case ShopType.EVENT_SHOP when !game.IsEventOpenByBanner:
                proxy?.ShowPopupUI(PopupUIType.LobbyEventContentUI);
                break;
            case ShopType.SPECIAL_SHOP:
                hero.ApplySpecialShopInfo(reply.SubscriptionMap);
                if (game.IsSpecialShopOpenBySubsCheck)
                    game.IsSpecialShopOpenBySubsCheck = TakeFreeSubscriptions();
                else
                    proxy?.ShowPopupUI(PopupUIType.LobbyShopSpecialPopupUI);
                break;
        }
        proxy?.OnResEnterPurchaseShop(type);
        if (!hero.IsSpecialShopNotEnoughMoney)
            return;
        hero.IsSpecialShopNotEnoughMoney = false;
        proxy?.OnChangeShopToggle(ShopTapType.CASH_TAP);
    }

    /// <summary>False if the hero has all that every hero gets.</summary>
    bool TakeFreeSubscriptions()
    {
        var missing = VezTemplateManager.ShopProduct.GetAutoPurchasedInfo().FindAll(row => !VezDataManager.Hero.DicSpecialProductInfo.ContainsKey(row.m_uID));
        foreach (var row in missing)
            ReqPurchaseShop(row.m_uID);
        return missing.Count > 0;
    }

    public void ReqPurchaseShop(uint uiShopProductTemplateId) =>
        SendRequest(MsgID.MsgPurchaseShop, new PurchaseShopRequest { ShopProductTemplateId = uiShopProductTemplateId });

    void ResPurchaseShop(PurchaseShopResponse reply)
    {
        var (hero, game, proxy) = (VezDataManager.Hero, VezDataManager.GameData, VezProxyManager.GetGameProxy());
        ReplyChanges.TakeUp(reply);
        if (reply.ShopLimitData != null)
            hero.UpdateShopLimit(reply.ShopLimitData, reply.ShopProductTemplateId);
        proxy?.OnRefreshMoney();
        if (VezTemplateManager.ShopProduct.FindContext(reply.ShopProductTemplateId) is { } product)
        {
            if (!game.IsSpecialShopOpenBySubsCheck) // what everybody gets comes without a word
                MessagePopupExtension.OpenGetDlg(TemplateExtension.GetTextFormat(IsYours, TemplateExtension.GetText(product.m_uNameStringTIDRef)), product.m_szIcon);
            game.IsSpecialShopOpenBySubsCheck = false;
            proxy?.OnResPurchaseShop(product.m_eShopType);
            if (product.m_eShopType != ShopType.EVENT_SHOP)
                proxy?.OnChangeShopToggle(product.m_eShopType == ShopType.GENERAL_SHOP ? hero.SelectNormalShopTab : hero.SelectSpecialShopTab);
        }
        game.IsNewPost |= reply.RecvMail;
        VezUIManager.Instance.HidePopupUI(PopupUIType.ShopBuyPopupUI);
    }
}
