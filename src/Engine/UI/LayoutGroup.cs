using Engine.Core;

namespace Engine.UI;

[UsesRect]
public abstract class LayoutGroup : Component
{
    internal void MarkStale() { }
}
