using Engine.Core;
using Engine.Input;
using Engine.UI;

namespace Game.UI.Framework;

/// <summary>Beside the button that agrees: Enter presses it while its popup is on top. Dialogs do so by themselves.</summary>
public sealed class PressedByEnter : Component
{
    protected override void OnLateFrame()
    {
        if (!Keys.WentDown(Key.Enter) || InputField.Focused is { HasLines: true } || Get<ExtendedButton>() is not { interactable: true } button
            || !ReferenceEquals(VezUIManager.Instance.GetLastActivePopup(), GetAbove<IPopupUI>()))
            return;
        Keys.Take(Key.Enter); // the next dialog asks for itself
        button.onClick.Raise();
    }
}
