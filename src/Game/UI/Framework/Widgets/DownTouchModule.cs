using Engine.Core;
using Engine.UI;

namespace Game.UI.Framework;

/// <summary>Tells as soon as a finger comes down.</summary>
public sealed class DownTouchModule : Component, IPointerDown
{
    public readonly Signal m_OnClickDown = new();

    public void OnPointerDown(PointerEvent e) => m_OnClickDown.Raise();
}
