using Engine.Core;

namespace Engine.UI;

/// <summary>On or off. A group lets only one of several be on. It works in the same way while its object is inactive.</summary>
public class Toggle : Selectable, IPointerClick
{
    const float MarkSeconds = 0.1f;

    [Content] bool isOn;
    [Content] ToggleGroup? group;

    /// <summary>Seen while it is on.</summary>
    public Graphic? Mark;

    /// <summary>Seen while it is off.</summary>
    public Graphic? OffMark;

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
        // Only a player is kept from leaving a group with none.
        if (IsUsable && !(isOn && group && !group.AllowsNone))
            IsOn = !isOn;
    }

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
        if (Mark)
            Mark.FadeTo(isOn ? 1 : 0, seconds);
        if (OffMark)
            OffMark.FadeTo(isOn ? 0 : 1, seconds);
    }
}
