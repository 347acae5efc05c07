using Game.App;
using Game.UI.Account;
using Game.UI.Framework;
using OvrinProtocol;
using Rules.Model;
using Rules.Tables;

namespace Game.Net;

/// <summary>The shops. One opens when the server has said what has been bought there so far.</summary>
partial class WebNet
{
    const uint IsYours = 204010008, Received = 204010011;

    public void ReqEnterPurchaseNormalShop() => EnterShop(ShopType.GENERAL_SHOP);

    public void ReqEnterPurchaseSpecialShop() => EnterShop(ShopType.SPECIAL_SHOP);

    public void ReqEnterPurchaseEventShop() => EnterShop(ShopType.EVENT_SHOP);

    /// <summary>
    /// Once for each hero who plays: fetches the subscriptions, and takes those that everybody gets. No screen opens.
    /// </summary>
    public void CheckSubscriptions()
    {
        if (MissingFreeSubscriptions().Count == 0)
            return;
        Now.IsSpecialShopOpenBySubsCheck = true;
        ReqEnterPurchaseSpecialShop();
    }

    void EnterShop(ShopType type) =>
        SendRequest(MsgID.MsgEnterPurchaseShop, new EnterPurchaseShopRequest { ShopType = (int)type });

    void ResEnterPurchaseShop(EnterPurchaseShopResponse reply)
    {
        var type = (ShopType)reply.ShopType;
        var hero = MyHero;
        var game = Now;
        var proxy = Bus;
        hero.ApplyPlatformProductIDInfo(reply.PlatformProductIdMap);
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
                else if (Screens.FindActivePopupUI(PopupUIType.LobbyShopSpecialPopupUI))
                    proxy?.OnChangeShopToggle(hero.SelectSpecialShopTab);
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
        var missing = MissingFreeSubscriptions();
        foreach (var row in missing)
            ReqPurchaseShop(row.m_uID);
        return missing.Count > 0;
    }

    static List<ShopProductInfo> MissingFreeSubscriptions() => VezTemplateManager.ShopProduct.GetAutoPurchasedInfo()
        .FindAll(row => !MyHero.DicSpecialProductInfo.ContainsKey(row.m_uID) && !MyHero.IsSoldOut(row));

    public void ReqPurchaseShop(uint uiShopProductTemplateId) =>
        SendRequest(MsgID.MsgPurchaseShop, new PurchaseShopRequest { ShopProductTemplateId = uiShopProductTemplateId });

    void ResPurchaseShop(PurchaseShopResponse reply)
    {
        var hero = MyHero;
        var game = Now;
        var proxy = Bus;
        ReplyChanges.TakeUp(reply);
        if (reply.ShopLimitData != null)
            hero.UpdateShopLimit(reply.ShopLimitData, reply.ShopProductTemplateId);
        proxy?.OnRefreshMoney();
        if (VezTemplateManager.ShopProduct.FindContext(reply.ShopProductTemplateId) is { } product)
        {
            if (game.IsSpecialShopOpenBySubsCheck) // what everybody gets comes without a word
                game.IsSpecialShopOpenBySubsCheck = MissingFreeSubscriptions().Count > 0;
            else
                MessagePopupExtension.OpenGetDlg(TemplateExtension.GetTextFormat(IsYours, TemplateExtension.GetText(product.m_uNameStringTIDRef)), product.m_szIcon);
            proxy?.OnResPurchaseShop(product.m_eShopType);
            if (product.m_eShopType is ShopType.GENERAL_SHOP or ShopType.SPECIAL_SHOP)
                proxy?.OnChangeShopToggle(product.m_eShopType == ShopType.GENERAL_SHOP ? hero.SelectNormalShopTab : hero.SelectSpecialShopTab);
        }
        proxy?.OnLobbyInfoRefresh(); // for the screen below the shop, which may have lacked it
        game.IsNewPost |= reply.RecvMail;
        Screens.HidePopupUI(PopupUIType.ShopBuyPopupUI);
    }

    public void ReqRequireSubscriptionProduct(bool isRecvImmediately, uint uiShopProductTemplateId) => SendRequest(MsgID.MsgRequireSubscriptionProduct,
        new RequireSubscriptionProductReuqest { RecvImmediately = isRecvImmediately, ShopProductTemplateId = uiShopProductTemplateId });

    void ResRequireSubscriptionProduct(RequireSubscriptionProductResponse reply, RequireSubscriptionProductReuqest? request)
    {
        var id = reply.ShopProductTemplateId;
        var hero = MyHero;
        var proxy = Bus;
        var rewards = ReplyChanges.TakeUp(reply);
        if (reply.Subscription != null)
            hero.UpdateSpecialShopInfo(reply.Subscription);
        else
            hero.RemoveSpecialShopInfo(id);
        if (reply.ShopLimitData != null)
            hero.UpdateShopLimit(reply.ShopLimitData, id);
        else
            hero.ShopLimitData.Remove(id);
        Now.IsNewPost |= reply.RecvMail;
        proxy?.OnRefreshMoney();
        if (VezTemplateManager.ShopProduct.FindContext(id) is { } product)
        {
            ShowClaimed(product, rewards);
            if (request is not { RecvImmediately: true }
                && product.m_eSpecialProductType is SpecialProductType.MONTHLY_CASH or SpecialProductType.MONTHLY_GOLD)
                VezGameServicesManager.Instance.LocalPushRegister(product.m_eSpecialProductType == SpecialProductType.MONTHLY_CASH
                    ? LocalPushType.INDUCE_CONNECTION_CASH : LocalPushType.INDUCE_CONNECTION_GOLD, 0);
        }
        proxy?.OnChangeShopToggle(hero.SelectSpecialShopTab);
        proxy?.OnResRequireSubscriptionProduct(id);
        proxy?.OnLobbyInfoRefresh();
        proxy?.OnRefreshBadge();
    }

    static void ShowClaimed(ShopProductInfo product, List<RewardInfo> rewards)
    {
        if (rewards is [var one])
        {
            MessagePopupExtension.OpenGetDlg(TemplateExtension.GetTextFormat(Received, one.Name, one.Value), one.IconPath);
            return;
        }
        if (rewards.Count > 0)
            MessagePopupExtension.RewardDlg(product.m_uNameStringTIDRef, rewards);
        else
            MessagePopupExtension.SystemDlg(TemplateExtension.GetTextFormat(Texts.InYourMail, TemplateExtension.GetText(product.m_uNameStringTIDRef)));
        VezSoundManager.Instance.PlayUISound("alert");
    }
}
