using Game.UI.Framework;

namespace Game.UI.Account;

/// <summary>Covers the screen beneath while somebody writes who he is. Signing in is up to the title.</summary>
public sealed class LoginPopupUI : UIPopup
{
    public override PopupUIType GetPopupUIType() => PopupUIType.LoginUI;

    protected override CanvasGroupType Hides => CanvasGroupType.Static;

    public void OnClickLoginConfirm() => OnClickHidePopupUI();
}
