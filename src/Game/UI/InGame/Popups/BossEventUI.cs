using Game.UI.Framework;

namespace Game.UI.InGame;

/// <summary>Warns that a boss comes. Nothing floats over the actors meanwhile; its template closes it.</summary>
public sealed class BossEventUI : UIPopup
{
    public override PopupUIType GetPopupUIType() => PopupUIType.InGameBossEventUI;

    protected override CanvasGroupType Hides => CanvasGroupType.Hud;
}
