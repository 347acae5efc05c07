using Engine.Core;
using Game.App;

namespace Game.UI.Framework;

/// <summary>What a popup sounds like that has this in it, as it comes and goes; "" for nothing.</summary>
public sealed class WindowSound : Component
{
    [Heard] public string Opens = "popup_open", Closes = "popup_close";

    internal static void Play(IPopupUI popup, bool opens)
    {
        if (popup.GetTransform().GameObject.GetBelow<WindowSound>(inactive: true) is { } window
            && (opens ? window.Opens : window.Closes) is not "" and var sound)
            VezSoundManager.Instance.PlayUISound(sound);
    }
}
