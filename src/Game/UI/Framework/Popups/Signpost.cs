namespace Game.UI.Framework;

/// <summary>The template of a popup type whose work another screen does: whoever asks for this one gets that.</summary>
public sealed class Signpost : UIPopup
{
    public PopupUIType Type, LeadsTo;

    public override PopupUIType GetPopupUIType() => Type;

    protected override void OnShowPopup(object? obj)
    {
        OnClickHidePopupUI();
        Bus?.ShowPopupUI(LeadsTo);
    }
}
