using Engine.Core;
using Game.UI.Framework;
using Game.UI.Lobby;
using Rules.Tables;

namespace Game.UI.Shop;

/// <summary>The special shop, whose products give their rewards one after another.</summary>
public sealed class LobbyShopSpecialPopupUI : ShopTabsPopupUI
{
    /// <summary>What waits behind each tab, in their order. Mastery has no badge.</summary>
    static readonly string[] badges =
        ["Shop_Special_Monthly01Tap", "Shop_Special_Monthly02Tap", "Shop_Special_CharacterLevel01Tap"];

    [Content] SpecialShopProductModule m_SpecialShopProductModule;

    protected override ShopType Type => ShopType.SPECIAL_SHOP;

    protected override uint Title => 1024;

    protected override ref ShopTapType WantedTab => ref Now.MoveSpecialShopTabType;

    public override PopupUIType GetPopupUIType() => PopupUIType.LobbyShopSpecialPopupUI;

    protected override void OnHidePopup()
    {
        MyHero.SelectSpecialShopTab = 0;
        base.OnHidePopup();
    }

    protected override void ShowGoods() => Bus?.OnSetActiveMoneyType(MoneyType.STAMINA);

    protected override void OnToggleModuleTab(ShopInfo tab, bool isOn)
    {
        MyHero.SelectSpecialShopTab = isOn ? tab.m_uID : 0;
        if (isOn)
            Redraw(tab);
    }

    /// <summary>What has changed may also wait behind a tab now: the first gift of a subscription, for example.</summary>
    protected override void Redraw(ShopInfo tab)
    {
        m_SpecialShopProductModule.OnEnter(tab);
        OnRefreshBadge();
    }

    public override void OnTimesUpSubscriptionProductAcquisition(uint shopProductId) =>
        OnChangeShopToggle(MyHero.SelectSpecialShopTab);

    public override void OnRefreshBadge()
    {
        foreach (var (tab, address) in Tabs.Zip(badges))
            tab.SetBadgeActive(VezBadgeManager.Instance.GetValue(address));
    }

    protected override void ReportMissingTab(uint shopId) =>
        Web?.ReqClientErrorTxt("m_DicSpecialShopToggle.ContainsKey((int)shopInfo.m_uID) null : ", $" shopInfo.m_uID {shopId}");
}
