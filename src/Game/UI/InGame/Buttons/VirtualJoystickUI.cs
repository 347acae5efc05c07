using System.Numerics;
using Engine.Core;
using Engine.UI;
using Game.App;
using Game.Stage;

namespace Game.UI.InGame;

/// <summary>Lets the stick's knob follow the finger, and spring back. The controller reads the finger.</summary>
public sealed class VirtualJoystickUI : EventMessageHandler
{
    const float STICK_MOVE_LIMIT = 90, Resting = 5, Spring = 0.7f;

    [Content] RectTransform m_tfStick;
    bool m_bIsDown;

    public override void OnFingerDown() => m_bIsDown = true;

    public override void OnFingerUp() => m_bIsDown = false;

    protected override void OnFrame()
    {
        var place = m_tfStick.AnchoredPosition;
        if (m_bIsDown)
        {
            place = VezControllerManager.Instance.JoystickDelta / Canvas.Above(Transform)!.Root.PixelsPerUnit;
            m_tfStick.AnchoredPosition = place.Length() > STICK_MOVE_LIMIT
                ? Vector2.Normalize(place) * STICK_MOVE_LIMIT
                : place;
        }
        else if (place.Length() >= Resting)
        {
            place *= (1 - Time.Delta) * Spring;
            m_tfStick.AnchoredPosition = place.Length() < Resting ? default : place;
        }
    }
}
