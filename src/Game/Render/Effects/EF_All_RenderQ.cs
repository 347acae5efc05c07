using Engine.Core;

namespace Game.Render;

/// <summary>Notes the queue that an effect was made for. It changes nothing: the queues of its materials count.</summary>
public sealed class EF_All_RenderQ : Component
{
    public int m_RenderQueue = 3600;
}
