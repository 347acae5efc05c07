using System.Numerics;
using Engine.Animation;
using Engine.Core;
using Engine.UI;

namespace Game.UI.Framework;

/// <summary>Something in the 3D world that can be touched and drawn; it needs a volume to be found by.</summary>
public sealed class ObjectButton : Component, IPointerDown, IPointerUp, IPointerClick, IPointerDrag
{
    [Content] bool m_useAnimator;
    [Content] StatePlayer? m_animator;
    [Content] string m_normalTrigger = "Normal", m_pressedTrigger = "Pressed";

    public readonly Signal m_onClick = new();

    /// <summary>By how many pixels the finger has moved.</summary>
    public readonly Signal<Vector2> m_onDrag = new();

    public void AddClickEventListener(Action action) => m_onClick.Add(action);

    public void AddDragEventListener(Action<Vector2> action) => m_onDrag.Add(action);

    protected override void OnEnable()
    {
        if (m_useAnimator && !m_animator)
            m_animator = Get<StatePlayer>();
        Play(m_normalTrigger);
    }

    public void OnPointerDown(PointerEvent e) => Play(m_pressedTrigger);

    public void OnPointerUp(PointerEvent e) => Play(m_normalTrigger);

    public void OnPointerClick(PointerEvent e) => m_onClick.Raise();

    public void OnDragBegin(PointerEvent e) { }

    public void OnDrag(PointerEvent e) => m_onDrag.Raise(e.Movement);

    public void OnDragEnd(PointerEvent e) { }

    void Play(string state)
    {
        if (m_useAnimator && m_animator)
            m_animator.Play(state);
    }
}
