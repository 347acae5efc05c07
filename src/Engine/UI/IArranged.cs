using Engine.Core;

namespace Engine.UI;

/// <summary>What places or sizes rectangles before the UI is drawn, when something has changed.</summary>
interface IArranged
{
    bool IsGone { get; }

    Transform Transform { get; }

    void Arrange();
}
