using Engine.Core;
using Engine.UI;

namespace Game.Render;

/// <summary>Plays an effect anew each time its button is pressed, or let go over it.</summary>
public sealed class ButtonEventEffect : Component, IPointerDown, IPointerClick
{
    public enum ButtonEventType
    {
        Up,
        Down,
    }

    public ButtonEventType m_eEventType;
    public GameObject m_goActiveObject = null!;

    // With nothing to do, it must not keep the pointer from what is around it.
    protected override void OnStart() => Enabled = Get<Selectable>() && m_goActiveObject;

    public void OnPointerDown(PointerEvent e) => Answer(ButtonEventType.Down);

    public void OnPointerClick(PointerEvent e) => Answer(ButtonEventType.Up);

    void Answer(ButtonEventType what)
    {
        if (what == m_eEventType && Get<Selectable>() is { Interactable: true })
            Play();
    }

    /// <summary>Plays the effect without a press, as when a skill is ready again.</summary>
    public void Play()
    {
        if (!m_goActiveObject)
            return;
        m_goActiveObject.SetActive(false);
        m_goActiveObject.SetActive(true);
    }
}
