using Engine.Core;
using Engine.Graphics;

namespace Game.UI.Lobby;

/// <summary>Turns who is looked at, as a finger is drawn.</summary>
public sealed class TargetRotate : Component
{
    /// <param name="targetLayers">What can be turned.</param>
    public void OnEnter(Camera viewCamera, string[] targetLayers) { }
}
