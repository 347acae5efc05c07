using Engine.Core;

namespace Engine.UI;

public sealed class Button : Selectable, IPointerClick
{
    public readonly Signal Click = new();

    public void OnPointerClick(PointerEvent e)
    {
        if (IsUsable)
            Click.Raise();
    }
}
