using Engine.Core;
using Engine.UI;
using Game.Stage;

namespace Game.UI.Framework;

/// <summary>
/// Beside a button: Enter presses it, and a gamepad's A, if it is golden, which is what comes next on its screen. Not
/// below another popup, and not where a finger wouldn't reach it.
/// </summary>
public sealed class PressedByEnter : Component
{
    /// <summary>The style of the button.</summary>
    public string Look = "Gold";

    /// <summary>What leads back comes next, too, when there is no other way beside it.</summary>
    public bool IfAlone;

    readonly PointerEvent press = new();
    double? asked;

    bool IsNext
    {
        get
        {
            if (Look == "Gold" || !IfAlone)
                return Look == "Gold";
            for (var i = 0; i < Transform.Parent!.ChildCount; i++)
            {
                var other = Transform.Parent.GetChild(i);
                if (other != Transform && other.GameObject.ActiveSelf)
                    return false;
            }
            return true;
        }
    }

    protected override void OnEnable() => asked = null;

    protected override void OnLateFrame()
    {
        var hands = VezControllerManager.Instance;
        asked ??= hands.SecondsSeen;
        if (!VezControllerManager.Agrees || !IsNext || InputField.Focused
            || Get<Selectable>() is not { IsUsable: true, LooksDisabled: false } button
            || (button is ExtendedButton { Commits: true } || Screens.HasInterruptedWriting) && !hands.IsOwnPress(asked.Value)
            || !ReferenceEquals(Screens.GetLastActivePopup(), GetAbove<IPopupUI>() ?? Tutorials.LiftedFrom)
            || World.Current.Service<Pointers>().FindOver((RectTransform)Transform)?.GetAbove<Selectable>() != button)
            return;
        VezControllerManager.TakeAgreement(); // the next dialog asks for itself
        Get<IPointerClick>()?.OnPointerClick(press);
    }
}
