using Game.UI.Framework;

namespace Game.UI.Modes;

/// <summary>Says that the keys have opened the door.</summary>
public sealed class InfiniteTowerOpenPopupUI : UIPopup
{
    public override PopupUIType GetPopupUIType() => PopupUIType.LobbyInfiniteTowerOpenPopupUI;
}
