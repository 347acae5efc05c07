/*
 * Keeps the menu's chat line, product banner and hot time displays up to date. OnStart in the main
 * part calls EnterModules once, and after that the overridden events pass each change on to the
 * module concerned.
 */
using Engine.Core;
using Game.UI.Social;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Lobby;

/// <summary>What the menu carries beside its buttons: the chat's last lines, banners, hot times.</summary>
partial class LobbyUI
{
    [Content] ChattingTextLine m_chatTextLine;
    [Content] LobbyProductBanner m_LobbyProductBanner;
    [Content] HotTimeIconUIModule m_hotTimeIconModule = new();
    [Content] LobbyHotTimeBadgeModule m_hotTimeBadgeModule = new();

    void EnterModules()
    {
        m_chatTextLine.OnRefresh();
        m_LobbyProductBanner.OnEnter();
        m_hotTimeIconModule.OnEnter();
        m_hotTimeBadgeModule.OnEnter();
    }

    protected override void OnReplaceText() => m_LobbyProductBanner.OnRefresh();

    public override void OnChatting_Reflash() => m_chatTextLine.OnRefresh();

    /// <summary>
    /// The answer to a shop request. The flags in Now tell whether the banner asked; if not,
    /// nothing is done here.
    /// </summary>
    public override void OnResEnterPurchaseShop(ShopType shopType)
    {
        if (shopType == ShopType.GENERAL_SHOP && Now.IsNormalShopOpenByBanner)
            m_LobbyProductBanner.OpenNormalProductBanner();
        else if (shopType == ShopType.EVENT_SHOP && Now.IsEventOpenByBanner)
            m_LobbyProductBanner.OpenEventPopUp();
    }

    /// <summary>
    /// Icon and badge are separate displays of one event, so both have to hear of its start and its
    /// end.
    /// </summary>
    public override void OnHotTimeStart(HotTimeEvent ev)
    {
        m_hotTimeIconModule.OnHotTimeStart(ev);
        m_hotTimeBadgeModule.OnHotTimeStart(ev);
    }

    public override void OnHotTimeEnd(HotTimeEvent ev)
    {
        m_hotTimeIconModule.OnHotTimeEnd(ev);
        m_hotTimeBadgeModule.OnHotTimeEnd(ev);
    }
}
