using Engine.Animation;
using Engine.Core;
using Engine.UI;
using Game.UI.Framework;

namespace Game.UI.Lobby;

// The menu that slides in from the side, and the one that drops from the shop's button.
partial class PopupTitleInfoUI
{
    const string ShopsAreOpen = "TopShopOpen";

    [Content] OtherMenu m_MenuBar = new();
    [Content] StatePlayer m_ShopButtonAnimator;

    /// <summary>Lies over all but the side menu while that is open.</summary>
    [Content] GameObject m_goFullScreenTouch;

    /// <summary>The side menu. It is out while its toggle is on.</summary>
    public sealed class OtherMenu : BaseUIModule
    {
        [Content] Toggle m_toggle;
        [Content] TweenPosition m_uAction;

        protected override void ConnectEventListener() => m_toggle.Changed.Add(Slide);

        void Slide(bool isOut)
        {
            if (isOut)
                m_uAction.PlayForward();
            else
                m_uAction.PlayBack();
        }

        public bool IsOut => m_toggle.IsOn;

        /// <summary>Closes it.</summary>
        /// <param name="IsCallByOtherMenu">It is seen to slide back; else it is gone at once.</param>
        public void ResetPlay(bool IsCallByOtherMenu)
        {
            m_toggle.IsOn = false;
            if (!IsCallByOtherMenu)
                m_uAction.Stop(0);
        }
    }

    public void OnClickChangeActiveFullScreen(bool isMenuOut)
    {
        m_goFullScreenTouch.SetActive(isMenuOut);
        ToggleShopButton(false);
    }

    /// <summary>Answers whether any was open.</summary>
    public bool CloseMenus()
    {
        var wasOpen = m_MenuBar.IsOut || FoldOut.IsOpen(m_ShopButtonAnimator, ShopsAreOpen);
        HideSideMenu();
        ToggleShopButton(false);
        return wasOpen;
    }

    public void HideSideMenu() => m_MenuBar.ResetPlay(true);

    public void ToggleShopButton(bool IsOpen) => FoldOut.Set(m_ShopButtonAnimator, ShopsAreOpen, IsOpen);

    public void OnClickShopButton()
    {
        HideSideMenu();
        FoldOut.Flip(m_ShopButtonAnimator, ShopsAreOpen);
    }

    // ---- Their entries, and the buttons beside them, are doors of the lobby

    public void OnClickHero() => Choose()?.OnUIClickHero();
    public void OnClickAttendance() => Choose()?.OnUIClickAttendance();
    public void OnClickOption() => Choose()?.OnUIClickGameOption();
    public void OnClickNotification() => Choose()?.OnUIClickNotification();
    public void OnClickChat() => Choose()?.OnUIClickChat();
    public void OnClickShop() => Choose()?.OnUIClickShop();
    public void OnClickSpecialShop() => Choose()?.OnUIClickSpecialShop();

    /// <summary>The menus have done their work.</summary>
    LobbyUI? Choose()
    {
        HideSideMenu();
        ToggleShopButton(false);
        return LobbyUI.Current;
    }
}
