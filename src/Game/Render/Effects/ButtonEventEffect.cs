using Engine.Core;
using Engine.UI;

namespace Game.Render;

/// <summary>Plays an effect anew each time its button is pressed, or let go over it.</summary>
public sealed class ButtonEventEffect : Component, IPointerDown, IPointerClick
{
    /// <summary>As soon as the finger comes down.</summary>
    public bool OnDown;

    public GameObject m_goActiveObject = null!;

    public void OnPointerDown(PointerEvent e)
    {
        if (OnDown)
            Play();
    }

    public void OnPointerClick(PointerEvent e)
    {
        if (!OnDown)
            Play();
    }

    void Play()
    {
        if (!m_goActiveObject || Get<Button>() is not { Interactable: true })
            return;
        m_goActiveObject.SetActive(false);
        m_goActiveObject.SetActive(true);
    }
}
