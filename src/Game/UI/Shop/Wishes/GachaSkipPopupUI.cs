using Engine.Core;
using Game.UI.Framework;

namespace Game.UI.Shop;

/// <summary>
/// The one button over the hall of wishes. It is opened with what that does, and works once it has faded in.
/// </summary>
public sealed class GachaSkipPopupUI : UIPopup
{
    [Content] ExtendedButton m_SkipButton;

    Action? GachaSkipAction;

    public override PopupUIType GetPopupUIType() => PopupUIType.GachaSkipPopupUI;

    public static void Open(Action skip) => Bus?.ShowHighPopupUI(PopupUIType.GachaSkipPopupUI, skip);

    protected override void OnShowPopup(object? obj)
    {
        GachaSkipAction = obj as Action;
        m_SkipButton.Interactable = false;
    }

    public void CButtonEnable() => m_SkipButton.interactable = true;

    public void OnSkipGachaButton() => GachaSkipAction?.Invoke();
}
