using Engine.Core;
using Game.App;
using Game.UI.Framework;
using Rules.Tables;
using static Game.UI.Shop.ShopScreens;

namespace Game.UI.Shop;

/// <summary>The general shop. The id of each of its tabs is that tab's kind.</summary>
public sealed class LobbyShopNormalPopupUI : ShopTabsPopupUI
{
    [Content] NormalShopProductModule m_NormalShopProductModule;

    protected override ShopType Type => ShopType.GENERAL_SHOP;

    protected override uint Title => Texts.Shop;

    protected override ref ShopTapType WantedTab => ref VezDataManager.GameData.MoveNormalShopTabType;

    public override PopupUIType GetPopupUIType() => PopupUIType.LobbyShopNormalPopupUI;

    protected override void ShowGoods()
    {
        if (Screens.FindActivePopupUI(PopupUIType.GachaResultPopupUI)) // which has put them away
            Screens.GetPopupTitleInfoUI()?.SetActiveTopRight(true, true);
        Events?.OnSetActiveMoneyType(MoneyType.STAMINA, MoneyType.MILEAGE);
        Events?.OnRefreshMoney();
    }

    protected override void OnToggleModuleTab(ShopInfo tab, bool isOn)
    {
        SetTopMoneyIcon(tab.m_eShopTapType, isOn);
        if (!isOn)
            return;
        Hero.SelectNormalShopTab = tab.m_uID;
        m_NormalShopProductModule.OnEnter(tab.m_uShopProductTIDRef);
    }

    static void SetTopMoneyIcon(ShopTapType tab, bool isActive)
    {
        if (tab != ShopTapType.HONOR_TAP)
            return;
        Events?.OnSetActiveShopMoneyType(MoneyType.HONOR_POINT, isActive);
        Events?.OnSetActiveShopMoneyType(MoneyType.MILEAGE, !isActive);
    }

    protected override void Redraw(ShopInfo tab) => m_NormalShopProductModule.InitProduct(tab.m_uShopProductTIDRef);

    protected override void ReportMissingTab(uint shopId) => VezLogManager.Debug("NormalShop에서 uint {0} 타입탭정보가 없습니다.", shopId);
}
