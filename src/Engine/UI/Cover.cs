using Engine.Core;
using Engine.Graphics;
using Engine.UI.Painting;

namespace Engine.UI;

/// <summary>
/// Stands beside the picture behind a whole screen. While that picture fills the window and nothing is seen through it,
/// what lies behind it is not drawn: the world, and the UI below.
/// </summary>
[UsesRect]
public sealed class Cover : Component
{
    /// <summary>Units that rounding may leave at an edge.</summary>
    const float Slack = 0.1f;

    /// <summary>Whether the picture covers the window: not while its screen fades in, or stands aside.</summary>
    internal bool HidesAll
    {
        get
        {
            if (Get<Graphic>() is not { IsActive: true, Shade.W: >= 1 } picture
                || Canvas.Above(Transform) is not { } canvas
                || Canvases.PresenceOf(canvas) < 1)
                return false;
            var own = picture.Rect.WorldCorners;
            var window = ((RectTransform)canvas.Root.Transform).WorldCorners;
            return own.Min.X <= window.Min.X + Slack && own.Min.Y <= window.Min.Y + Slack
                && own.Max.X >= window.Max.X - Slack && own.Max.Y >= window.Max.Y - Slack;
        }
    }

    protected override void OnEnable() => World.Current.Service<Drawing>().Covers.Add(this);

    protected override void OnDisable() => World.Current.Service<Drawing>().Covers.Remove(this);
}
