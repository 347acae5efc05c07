using Engine.Core;
using Game.UI.Framework;
using Rules.Tables;

namespace Game.UI.Shop;

/// <summary>The general shop. The id of each of its tabs is that tab's kind.</summary>
public sealed class LobbyShopNormalPopupUI : ShopTabsPopupUI
{
    [Content] NormalShopProductModule m_NormalShopProductModule;

    protected override ShopType Type => ShopType.GENERAL_SHOP;

    protected override uint Title => Texts.Shop;

    protected override ref ShopTapType WantedTab => ref Now.MoveNormalShopTabType;

    public override PopupUIType GetPopupUIType() => PopupUIType.LobbyShopNormalPopupUI;

    protected override void ShowGoods()
    {
        if (Screens.FindActivePopupUI(PopupUIType.GachaResultPopupUI)) // which has put them away
            Screens.GetPopupTitleInfoUI()?.SetActiveTopRight(true, true);
        Bus?.OnSetActiveMoneyType(MoneyType.STAMINA, MoneyType.MILEAGE);
        Bus?.OnRefreshMoney();
    }

    protected override void OnToggleModuleTab(ShopInfo tab, bool isOn)
    {
        SetTopMoneyIcon(tab.m_eShopTapType, isOn);
        if (!isOn)
            return;
        MyHero.SelectNormalShopTab = tab.m_uID;
        m_NormalShopProductModule.OnEnter(tab.m_uShopProductTIDRef);
    }

    static void SetTopMoneyIcon(ShopTapType tab, bool isActive)
    {
        if (tab != ShopTapType.HONOR_TAP)
            return;
        Bus?.OnSetActiveShopMoneyType(MoneyType.HONOR_POINT, isActive);
        Bus?.OnSetActiveShopMoneyType(MoneyType.MILEAGE, !isActive);
    }

    protected override void Redraw(ShopInfo tab) => m_NormalShopProductModule.InitProduct(tab.m_uShopProductTIDRef);

    protected override void ReportMissingTab(uint shopId) =>
        VezLogManager.Debug("NormalShop에서 uint {0} 타입탭정보가 없습니다.", shopId);
}
