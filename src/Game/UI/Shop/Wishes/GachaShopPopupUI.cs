using Engine.Core;
using Game.App;
using Game.Model;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Shop;

/// <summary>What can be wished for: four offers of each kind, and the drops that wishes of that kind have left.</summary>
public sealed class GachaShopPopupUI : UIPopup
{
    const uint Title = 208000001;

    /// <summary>In the order of the categories.</summary>
    [Content] List<TabToggle> m_CategoryToggleList = [];
    [Content] GachaModule m_GachaModule;
    [Content] GachaBonusBar m_bonusBar;

    GachaCategory m_GachaCategory = GachaCategory.EQUIP;

    public override PopupUIType GetPopupUIType() => PopupUIType.LobbyGachaUI;

    protected override void OnShowPopup(object? obj)
    {
        ShowTitle(Title);
        Screens.GetPopupTitleInfoUI()?.SetActiveTopRight(true, false);
        Bus?.OnRefreshMoney(); // its bar was put away while the last wish was paid
        m_CategoryToggleList.Number((int)GachaCategory.EQUIP, id => SetCategory((GachaCategory)id));
        m_CategoryToggleList.Choose((int)m_GachaCategory);
        if (MyHero.HaveGachaToTake)
            GachaRoad.FetchCards();
    }

    protected override void OnHidePopup() => m_GachaModule.Disable();

    void SetCategory(GachaCategory category)
    {
        m_GachaCategory = category;
        m_bonusBar.SetBonusPoint(category);
        m_GachaModule.SetGachaItem(category);
    }

    public override void OnResultGachaBonusRewardData() => m_bonusBar.SetBonusPoint(m_GachaCategory);

    /// <summary>There may be a ticket now.</summary>
    public override void OnLobbyInfoRefresh() => SetCategory(m_GachaCategory);

    public override void OnHotTimeStart(HotTimeEvent ev) => m_GachaModule.SetActiveHotTimeObject();

    public override void OnHotTimeEnd(HotTimeEvent ev) => OnHotTimeStart(ev);

    public void OnClickBonusButton() => GachaBonusPopupUI.Open(m_GachaCategory);

    public void OnclickGachaInfo()
    {
        if (GameData.GetHelpInfo(Community.ChannelCode) is { m_iGachaPostID: > 0 and var article })
            Community.OpenArticle(article);
    }
}
