using Engine.Core;
using Game.UI.Framework;

namespace Game.UI.Lobby;

/// <summary>The bar at the top of the lobby: what is open, who plays, and what there is to spend.</summary>
public class PopupTitleInfoUI : UIEventMessageHandler
{
    [Content] public GameObject? m_ShopUI;
    public GoodsModule m_cGoodsViewer = new();
    public UserInfoModule m_cUserInfoViewer = new();

    public void ShowInfo(string showPopupName) { }

    /// <summary>For the popup that is on top now.</summary>
    public void OnRefreshUITitle() { }

    public void SetTitleArena() { }

    public void ToggleShopButton(bool open) { }
}
