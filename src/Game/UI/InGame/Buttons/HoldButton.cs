using Engine.Core;
using Engine.UI;

namespace Game.UI.InGame;

/// <summary>A button that tells when it goes down and when it comes up, be it because it is gone.</summary>
public sealed class HoldButton : Selectable
{
    public readonly Signal Down = new(), Up = new();

    bool isHeld;

    public override void OnPointerDown(PointerEvent e)
    {
        base.OnPointerDown(e);
        if (!IsUsable)
            return;
        isHeld = true;
        Down.Raise();
    }

    public override void OnPointerUp(PointerEvent e)
    {
        base.OnPointerUp(e);
        LetGo();
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        if (!World.Current.IsQuitting)
            LetGo();
    }

    void LetGo()
    {
        if (!isHeld)
            return;
        isHeld = false;
        Up.Raise();
    }
}
