using Engine.Core;
using Engine.Graphics;

namespace Game.Render;

/// <summary>
/// One of the points by which a <see cref="TrailMuffler"/> hangs. What shows where it is, is not seen in the game.
/// </summary>
public sealed class TrailPoint : Component
{
    protected override void OnStart()
    {
        if (TryGet<Renderer>(out var mark))
            mark.Enabled = false;
    }
}
