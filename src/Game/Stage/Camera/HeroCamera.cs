using Engine.Core;
using Engine.Graphics;

namespace Game.Stage;

/// <summary>Below a camera whose picture is blurred: draws the heroes once more over it, as sharp as they are.</summary>
[Order(50)] // after the camera above has moved
public sealed class HeroCamera : Component
{
    Camera own = null!, above = null!;

    protected override void OnCreate()
    {
        above = GameObject.GetAbove<Camera>()!;
        own = GameObject.Add<Camera>();
        own.Clear = ClearMode.Depth;
        own.LayerMask = Layers.Mask("playerObject");
        own.Order = above.Order + 1;
        OnLateFrame();
    }

    protected override void OnLateFrame()
    {
        own.FieldOfView = above.FieldOfView;
        own.FullWidthFrom = above.FullWidthFrom;
        own.Near = above.Near;
        own.Far = above.Far;
        own.Shift = above.Shift;
    }
}
