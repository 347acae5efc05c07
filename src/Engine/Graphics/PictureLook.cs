using System.Numerics;
using Engine.Core;

namespace Engine.Graphics;

/// <summary>The mood of a camera's finished picture: glow, colours, dark corners, rushing blur, fading out.</summary>
public sealed class PictureLook : PictureFilter
{
    static readonly PropertyId glowTexture = "_BlurTex", glowStrength = "_GlowIntensity",
        mood = "_Mood", lift = "_Lift", cover = "_Cover", rush = "_BlurInfo";

    /// <summary>How much what is bright shines over its edges.</summary>
    public float Glow = 0.6f;

    /// <summary>From which brightness on something glows.</summary>
    public float GlowFrom = 0.7f;

    /// <summary>How far the glow reaches: each step doubles it.</summary>
    public int GlowSteps = 4;

    public float Brightness = 1;
    public float Contrast = 1;
    public float Saturation = 1;

    /// <summary>The colour that is laid into what is dark.</summary>
    public Color Shade = Color.Black;

    /// <summary>How dark the corners are.</summary>
    public float Corners;

    /// <summary>The colour that is laid over everything, by its alpha.</summary>
    public Color Cover = Color.Clear;

    /// <summary>How far everything rushes towards the point, as a share of the way; below 0 away from it.</summary>
    public float Rush;

    public Vector2 RushTo = new(0.5f);

    readonly Glow shine = new();
    readonly Material composite = new("Post/Composite"), rushing = new("Post/RadialBlur");

    protected internal override void Apply(RenderTexture picture, RenderTexture into)
    {
        var drawing = World.Current.Service<Drawing>();
        shine.From = GlowFrom;
        shine.Steps = GlowSteps;
        var glow = Glow > 0 ? shine.Paint(drawing, picture) : null;
        composite.Set(glowTexture, glow);
        composite.Set(glowStrength, glow != null ? Glow : 0);
        composite.Set(mood, new Vector4(Brightness, Contrast, Saturation, Corners));
        composite.Set(lift, Shade);
        composite.Set(cover, Cover);
        if (Rush == 0)
        {
            drawing.Paint(picture, into, composite);
        }
        else
        {
            var still = drawing.Borrow(into.Width, into.Height);
            drawing.Paint(picture, still, composite);
            rushing.Set(rush, new Vector4(RushTo, Rush, 0));
            drawing.Paint(still, into, rushing);
            drawing.GiveBack(still);
        }
        if (glow != null)
            drawing.GiveBack(glow);
    }
}
