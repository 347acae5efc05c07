using System.Collections;
using Engine.Core;
using Engine.UI;

namespace Game.UI.Framework;

/// <summary>Shows something for a while after each click, on the player's watch.</summary>
public sealed class UIClickEvent : Component, IPointerClick
{
    [Content] GameObject? m_goActiveTarget;
    [Content] float m_fDelay, m_fDuration;

    public void ActivateTarget(bool isActive)
    {
        if (m_goActiveTarget)
            m_goActiveTarget.SetActive(isActive);
    }

    public void OnDispose() => ActivateTarget(false);

    public void OnPointerClick(PointerEvent e)
    {
        ActivateTarget(false);
        StopRoutines();
        StartRoutine(OnEvent());
    }

    protected override void OnDisable()
    {
        StopRoutines();
        ActivateTarget(false);
    }

    IEnumerator OnEvent()
    {
        yield return Wait.RealSeconds(m_fDelay);
        ActivateTarget(true);
        yield return Wait.RealSeconds(m_fDuration);
        ActivateTarget(false);
    }
}
