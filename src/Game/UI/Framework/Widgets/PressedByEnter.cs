using Engine.Core;
using Engine.Input;
using Engine.UI;
using Game.Stage;

namespace Game.UI.Framework;

/// <summary>
/// Beside a button: Enter presses it, and a gamepad's A, if it is golden, which is what comes next on its screen. Not below another
/// popup, and not where a finger wouldn't reach it.
/// </summary>
public sealed class PressedByEnter : Component
{
    /// <summary>The style of the button.</summary>
    public string Look = "Gold";

    readonly PointerEvent press = new();

    protected override void OnLateFrame()
    {
        if (!VezControllerManager.Agrees || Look != "Gold" || InputField.Focused || Get<ExtendedButton>() is not { interactable: true } button
            || !ReferenceEquals(VezUIManager.Instance.GetLastActivePopup(), GetAbove<IPopupUI>())
            || World.Current.Service<Pointers>().FindOver((RectTransform)Transform)?.GetAbove<ExtendedButton>() != button)
            return;
        VezControllerManager.TakeAgreement(); // the next dialog asks for itself
        button.OnPointerClick(press);
    }
}
