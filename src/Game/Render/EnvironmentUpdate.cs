using Engine.Core;
using Game.Model;

namespace Game.Render;

/// <summary>Light, sky and weather of a scene's world.</summary>
public sealed class EnvironmentUpdate : Component
{
    /// <summary>The world is new, or the player chose another quality.</summary>
    public void Refresh(GraphicOptionValue quality) { }
}
