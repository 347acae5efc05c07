using Engine.Core;

namespace Engine.Graphics;

/// <summary>
/// Works on the finished picture of the camera on the same object. Several work one after another, in the
/// order of the components.
/// </summary>
public abstract class PictureFilter : Component
{
    /// <summary>Draws the picture into another one, changed; see <see cref="Drawing.Paint"/>.</summary>
    protected internal abstract void Apply(RenderTexture picture, RenderTexture into);

    protected internal virtual bool WorksAt(Quality quality) => quality.Filters;
}
