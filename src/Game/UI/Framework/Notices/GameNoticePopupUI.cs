namespace Game.UI.Framework;

/// <summary>A notice that its template holds.</summary>
public sealed class GameNoticePopupUI : UIPopup
{
    public override PopupUIType GetPopupUIType() => PopupUIType.GameNoticeUI;
}
