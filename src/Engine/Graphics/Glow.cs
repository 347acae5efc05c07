namespace Engine.Graphics;

/// <summary>
/// Light that shines over the edges of what is bright: a small picture of it, smeared in steps. To be added to the
/// picture that it came from.
/// </summary>
public sealed class Glow
{
    static readonly PropertyId fromId = "_GlowThreshold", strengthId = "_GlowPreIntensity",
        restId = "_BloomIntensity", ratioId = "_OutputRatio", offsetId = "_BlurOffset";

    readonly Material bright = new("Post/Bright"), blur = new("Post/Blur");

    /// <summary>The tint of each step; its alpha says how much is kept.</summary>
    public Color Tint = Color.White;

    /// <summary>From which brightness on something shines.</summary>
    public float From { set => bright.Set(fromId, value); }

    public float Strength { set => bright.Set(strengthId, value); }

    /// <summary>How much everything else shines, too.</summary>
    public float Rest { set => bright.Set(restId, value); }

    /// <summary>Lowers <see cref="From"/> and softens what shines, from 0 to 1.</summary>
    public float Ratio { set => bright.Set(ratioId, value); }

    public int Steps = 4;

    /// <summary>How many spots further each step reaches than the one before.</summary>
    public float Spread = 1.5f;

    /// <summary>The light of a picture. It is borrowed: whoever asked for it gives it back.</summary>
    public RenderTexture Paint(Drawing drawing, RenderTexture picture)
    {
        var from = drawing.Borrow(picture.Width / 4, picture.Height / 4);
        var to = drawing.Borrow(picture.Width / 4, picture.Height / 4);
        drawing.Paint(picture, from, bright);
        blur.Color = Tint;
        for (var i = 0; i < Steps; i++)
        {
            blur.Set(offsetId, i * Spread + 0.5f);
            drawing.Paint(from, to, blur);
            (from, to) = (to, from);
        }
        drawing.GiveBack(to);
        return from;
    }
}
