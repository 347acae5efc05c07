using System.Collections;
using Engine.Core;
using Engine.Graphics;

namespace Engine.UI;

/// <summary>What a player can press. It shows whether it is pressed, pointed at, or out of use.</summary>
[UsesRect]
public class Selectable : Component, IPointerDown, IPointerUp, IPointerHover
{
    const float QuickSeconds = 0.06f, SlowSeconds = 0.14f;

    [Content] bool interactable = true;
    bool isPressed, isPointedAt, looksDisabled;
    Routine? change;
    Sprite? normalSprite;

    public Transition Transition = Transition.Tint;

    /// <summary>What shows the state; by itself, the graphic of the same object.</summary>
    public Graphic? Target;

    public Color HoverColor = new(1.1f, 1.1f, 1.1f);
    public Color PressedColor = new(0.8f, 0.8f, 0.84f);
    public Color DisabledColor = new(0.55f, 0.55f, 0.62f, 0.75f);

    /// <summary>How much is left of a <see cref="CanvasGroup"/> on the same object while it is out of use.</summary>
    public float DisabledAlpha = 1;

    public Sprite? PressedSprite;
    public Sprite? DisabledSprite;

    /// <summary>How large it looks under a finger.</summary>
    public float PressedScale = 0.95f;

    /// <summary>
    /// Whether it can be used. A <see cref="CanvasGroup"/> around it can forbid it, too; see <see cref="IsUsable"/>.
    /// </summary>
    public bool Interactable
    {
        get => interactable;
        set
        {
            if (interactable == value)
                return;
            interactable = value;
            Show(SlowSeconds);
            OnInteractableChanged();
        }
    }

    /// <summary>Whether it looks out of use, but answers when it is pressed: it may say why.</summary>
    public bool LooksDisabled
    {
        get => looksDisabled;
        set
        {
            if (looksDisabled == value)
                return;
            looksDisabled = value;
            Show(SlowSeconds);
        }
    }

    /// <summary>Whether nothing forbids to use it.</summary>
    public bool IsUsable
    {
        get
        {
            for (var at = Transform; interactable && at is not null; at = at.Parent)
                foreach (var component in at.GameObject.Components)
                    if (component is CanvasGroup { Enabled: true, Interactable: false })
                        return false;
            return interactable;
        }
    }

    public virtual void OnPointerDown(PointerEvent e)
    {
        isPressed = IsUsable;
        Show(QuickSeconds);
    }

    public virtual void OnPointerUp(PointerEvent e)
    {
        isPressed = false;
        Show(SlowSeconds);
    }

    public virtual void OnPointerEnter(PointerEvent e)
    {
        isPointedAt = e.Finger == 0;
        Show(QuickSeconds);
    }

    public virtual void OnPointerLeave(PointerEvent e)
    {
        isPointedAt = false;
        Show(SlowSeconds);
    }

    protected virtual void OnInteractableChanged() { }

    protected override void OnCreate()
    {
        if (Target == null)
            Target = Get<Graphic>();
        normalSprite = (Target as Image)?.Sprite;
    }

    protected override void OnEnable() => Show(0);

    protected override void OnDisable()
    {
        isPressed = isPointedAt = false;
        if (Transform is RectTransform rect)
            rect.Zoom = 1;
    }

    Color FindTint()
    {
        if (!interactable || looksDisabled)
            return DisabledColor;
        if (isPressed)
            return PressedColor;
        return isPointedAt ? HoverColor : Color.White;
    }

    Sprite? FindSprite()
    {
        if (!interactable)
            return DisabledSprite;
        return isPressed ? PressedSprite : null;
    }

    /// <summary>Goes to the look of the present state.</summary>
    void Show(float seconds)
    {
        if (!IsCreated || Transform is not RectTransform rect)
            return;
        change?.Stop();
        var tint = FindTint();
        var zoom = isPressed ? PressedScale : 1;
        if (Transition == Transition.Sprites && Target is Image image)
            image.Sprite = FindSprite() ?? normalSprite;
        if (DisabledAlpha < 1 && TryGet<CanvasGroup>(out var group))
            group.Alpha = interactable ? 1 : DisabledAlpha;
        if (Transition != Transition.Tint || Target is not { } target)
            target = null;
        if (seconds > 0 && IsActive)
        {
            change = StartRoutine(Run());
            return;
        }
        rect.Zoom = zoom;
        if (target)
            target.Tint = tint;

        IEnumerator Run()
        {
            var zoomBefore = rect.Zoom;
            var tintBefore = target ? target.Tint : tint;
            for (var t = Time.UnscaledDelta / seconds; t < 1; t += Time.UnscaledDelta / seconds)
            {
                var eased = t * (2 - t);
                rect.Zoom = float.Lerp(zoomBefore, zoom, eased);
                if (target)
                    target.Tint = Color.Lerp(tintBefore, tint, eased);
                yield return Wait.Frame;
            }
            rect.Zoom = zoom;
            if (target)
                target.Tint = tint;
        }
    }
}
