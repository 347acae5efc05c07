using System.Collections;
using Engine.Audio;
using Engine.Core;

namespace Engine.UI;

/// <summary>
/// On or off. A group lets only one of several be on. It works in the same way while its object is inactive.
/// </summary>
public class Toggle : Selectable, IPointerClick
{
    const float MarkSeconds = 0.12f;

    [Content] bool isOn;
    [Content] ToggleGroup? group;
    Routine? slide;

    /// <summary>What is seen while the toggle is on.</summary>
    public Graphic? Mark;

    /// <summary>What is seen while the toggle is off.</summary>
    public Graphic? OffMark;

    /// <summary>Slides from the left end of its parent to the right one as it goes on.</summary>
    public RectTransform? Knob;

    /// <summary>What is heard when a player switches it; "" for nothing.</summary>
    [Heard] public string SwitchSound = "";

    /// <summary>What is heard when it refuses because it is out of use; "" for nothing.</summary>
    [Heard] public string RefusedSound = "";

    /// <summary>Raised whenever it changes, by a player or by code.</summary>
    public readonly Signal<bool> Changed = new();

    public bool IsOn
    {
        get => isOn;
        set
        {
            if (isOn == value)
                return;
            if (value && group)
                group.TurnOthersOff(this);
            isOn = value;
            ShowMarks(MarkSeconds);
            OnSwitched(value);
            Changed.Raise(value);
        }
    }

    public ToggleGroup? Group
    {
        get => group;
        set
        {
            if (group)
                group.Members.Remove(this);
            group = value;
            if (group)
                group.Join(this);
        }
    }

    public void OnPointerClick(PointerEvent e)
    {
        var isUsable = IsUsable;
        // Only a player is kept from leaving a group with none.
        if (isUsable && isOn && group && !group.AllowsNone)
            return;
        if ((isUsable ? SwitchSound : RefusedSound) is not "" and var sound)
            Sounds.PlayAndForget(sound);
        if (isUsable)
            IsOn = !isOn;
    }

    /// <summary>It has changed; the listeners hear of it next.</summary>
    protected virtual void OnSwitched(bool isOn) { }

    protected override void OnCreate()
    {
        base.OnCreate();
        if (group)
            group.Join(this); // a copy of one whose group stands outside
        ShowMarks(0);
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        ShowMarks(0);
    }

    protected override void OnDestroy()
    {
        if (group)
            group.Members.Remove(this);
    }

    void ShowMarks(float seconds)
    {
        slide?.Stop();
        if (seconds > 0 && IsActive)
            slide = StartRoutine(Run());
        else
            Show(isOn ? 1 : 0);

        IEnumerator Run()
        {
            for (var t = Time.UnscaledDelta / seconds; t < 1; t += Time.UnscaledDelta / seconds)
            {
                Show(isOn ? t * (2 - t) : 1 - t * (2 - t));
                yield return Wait.Frame;
            }
            Show(isOn ? 1 : 0);
        }
    }

    /// <summary>Shows how far it has come from off (0) to on (1).</summary>
    void Show(float part)
    {
        if (Mark)
            Mark.Alpha = part;
        if (OffMark)
            OffMark.Alpha = 1 - part;
        if (Knob)
            Knob.AnchorMin = Knob.AnchorMax = Knob.Pivot = new(part, 0.5f);
    }
}
