using Game.UI.Framework;

namespace Game.UI.Account;

/// <summary>Tells a guest where the account lives. All that it says stands in its template.</summary>
public sealed class GuestNoticePopupUI : UIPopup
{
    public override PopupUIType GetPopupUIType() => PopupUIType.LobbyGuestNotice;
}
