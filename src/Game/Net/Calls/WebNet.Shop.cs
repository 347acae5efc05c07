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
        MyHero.ApplyPlatformProductIDInfo(reply.PlatformProductIdMap);
        MyHero.ApplyShopLimit(reply.DicShopLimit);
        switch (type)
        {
            // Whoever came by a banner is shown what it promised, by that banner.
            case ShopType.GENERAL_SHOP when !Now.IsNormalShopOpenByBanner:
                Bus?.ShowPopupUI(PopupUIType.LobbyShopNormalPopupUI);
                break;
            case ShopType.EVENT_SHOP when !Now.IsEventOpenByBanner:
                Bus?.ShowPopupUI(PopupUIType.LobbyEventContentUI);
                break;
            case ShopType.SPECIAL_SHOP:
                MyHero.ApplySpecialShopInfo(reply.SubscriptionMap);
                if (Now.IsSpecialShopOpenBySubsCheck)
                    Now.IsSpecialShopOpenBySubsCheck = TakeFreeSubscriptions();
                else if (Screens.FindActivePopupUI(PopupUIType.LobbyShopSpecialPopupUI))
                    Bus?.OnChangeShopToggle(MyHero.SelectSpecialShopTab);
                else
                    Bus?.ShowPopupUI(PopupUIType.LobbyShopSpecialPopupUI);
                break;
        }
        Bus?.OnResEnterPurchaseShop(type);
        if (!MyHero.IsSpecialShopNotEnoughMoney)
            return;
        MyHero.IsSpecialShopNotEnoughMoney = false;
        Bus?.OnChangeShopToggle(ShopTapType.CASH_TAP);
    }

    /// <summary>Takes the subscriptions that every hero gets. False if this one has them all.</summary>
    bool TakeFreeSubscriptions()
    {
        var missing = MissingFreeSubscriptions();
        foreach (var row in missing)
            ReqPurchaseShop(row.m_uID);
        return missing.Count > 0;
    }

    static List<ShopProductInfo> MissingFreeSubscriptions() => Tables.ShopProduct.GetAutoPurchasedInfo()
        .FindAll(row => !MyHero.DicSpecialProductInfo.ContainsKey(row.m_uID) && !MyHero.IsSoldOut(row));

    public void ReqPurchaseShop(uint uiShopProductTemplateId) =>
        SendRequest(MsgID.MsgPurchaseShop, new PurchaseShopRequest { ShopProductTemplateId = uiShopProductTemplateId });

    void ResPurchaseShop(PurchaseShopResponse reply)
    {
        ReplyChanges.TakeUp(reply);
        if (reply.ShopLimitData != null)
            MyHero.UpdateShopLimit(reply.ShopLimitData, reply.ShopProductTemplateId);
        Bus?.OnRefreshMoney();
        if (Tables.ShopProduct.FindContext(reply.ShopProductTemplateId) is { } product)
        {
            var name = TemplateExtension.GetText(product.m_uNameStringTIDRef);
            if (Now.IsSpecialShopOpenBySubsCheck) // what everybody gets comes without a word
                Now.IsSpecialShopOpenBySubsCheck = MissingFreeSubscriptions().Count > 0;
            else
                MessagePopupExtension.OpenGetDlg(TemplateExtension.GetTextFormat(IsYours, name), product.m_szIcon);
            Bus?.OnResPurchaseShop(product.m_eShopType);
            if (product.m_eShopType == ShopType.GENERAL_SHOP)
                Bus?.OnChangeShopToggle(MyHero.SelectNormalShopTab);
            else if (product.m_eShopType == ShopType.SPECIAL_SHOP)
                Bus?.OnChangeShopToggle(MyHero.SelectSpecialShopTab);
        }
        Bus?.OnLobbyInfoRefresh(); // for the screen below the shop, which may have lacked it
        Now.IsNewPost |= reply.RecvMail;
        Screens.HidePopupUI(PopupUIType.ShopBuyPopupUI);
    }

    public void ReqRequireSubscriptionProduct(bool isRecvImmediately, uint uiShopProductTemplateId) =>
        SendRequest(MsgID.MsgRequireSubscriptionProduct, new RequireSubscriptionProductReuqest
        {
            RecvImmediately = isRecvImmediately,
            ShopProductTemplateId = uiShopProductTemplateId,
        });

    void ResRequireSubscriptionProduct(RequireSubscriptionProductResponse reply,
        RequireSubscriptionProductReuqest? request)
    {
        var id = reply.ShopProductTemplateId;
        var rewards = ReplyChanges.TakeUp(reply);
        if (reply.Subscription != null)
            MyHero.UpdateSpecialShopInfo(reply.Subscription);
        else
            MyHero.RemoveSpecialShopInfo(id);
        if (reply.ShopLimitData != null)
            MyHero.UpdateShopLimit(reply.ShopLimitData, id);
        else
            MyHero.ShopLimitData.Remove(id);
        Now.IsNewPost |= reply.RecvMail;
        Bus?.OnRefreshMoney();
        if (Tables.ShopProduct.FindContext(id) is { } product)
        {
            ShowClaimed(product, rewards);
            if (request is not { RecvImmediately: true }
                && product.m_eSpecialProductType is SpecialProductType.MONTHLY_CASH or SpecialProductType.MONTHLY_GOLD)
            {
                var reminder = product.m_eSpecialProductType == SpecialProductType.MONTHLY_CASH
                    ? LocalPushType.INDUCE_CONNECTION_CASH
                    : LocalPushType.INDUCE_CONNECTION_GOLD;
                VezGameServicesManager.Instance.LocalPushRegister(reminder, 0);
            }
        }
        Bus?.OnChangeShopToggle(MyHero.SelectSpecialShopTab);
        Bus?.OnResRequireSubscriptionProduct(id);
        Bus?.OnLobbyInfoRefresh();
        Bus?.OnRefreshBadge();
    }

    static void ShowClaimed(ShopProductInfo product, List<RewardInfo> rewards)
    {
        if (rewards is [var one])
        {
            MessagePopupExtension.OpenGetDlg(TemplateExtension.GetTextFormat(Received, one.Name, one.Value), one.IconPath);
            return;
        }
        if (rewards.Count > 0)
        {
            MessagePopupExtension.RewardDlg(product.m_uNameStringTIDRef, rewards);
        }
        else
        {
            var name = TemplateExtension.GetText(product.m_uNameStringTIDRef);
            MessagePopupExtension.SystemDlg(TemplateExtension.GetTextFormat(Texts.InYourMail, name));
        }
        VezSoundManager.Instance.PlayUISound("alert");
    }
}
