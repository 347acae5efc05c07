using System.Numerics;
using Engine.Core;
using Engine.Graphics;

namespace Game.Render;

/// <summary>
/// Finishes a camera's picture: what is bright glows, and after that colours can be corrected, edges smoothed, and everything
/// can rush towards a point.
/// </summary>
public abstract class BaseHDROutput : PictureFilter
{
    const float MostGlow = 10;
    const int MostIterations = 30;

    protected static readonly ShaderPropertyHashIDs ids = new();

    public bool IsApplyGlow = true;

    /// <summary>How much everything shines, not only what is bright. A blurred picture is this shine alone.</summary>
    public float BloomIntensity;

    public float GlowThreshold = 0.8f;
    public float GlowPreIntensity = 1;
    public float GlowIntensity = 1;

    /// <summary>How much is left of the picture itself.</summary>
    public float OutputIntensity = 1;

    /// <summary>Lowers the threshold, and softens what shines.</summary>
    public float OutputRatio;

    public int Iterations = 5;
    public float BlurSpread = 1;

    /// <summary>Only a soft glow is left of the picture, behind a screen.</summary>
    public bool IsApplyBlur;

    public float BlurGlowIntensity = 6;

    public bool IsColorCorrection;
    public float CCAmount = 1, CCBrightness = 1, CCContrast = 1, CCGamma = 1;

    /// <summary>How bright it stays where <see cref="FocusTexture"/> is dark.</summary>
    public float CCFocusBrightness = 0.5f;

    public Color CCCoeffs = Color.White;

    /// <summary>16 squares beside each other: which colour becomes which.</summary>
    public Texture? LookUpTexture;

    public Texture? FocusTexture;

    public bool IsFXAA;
    public float QualitySubpix = 0.75f, QualityEdgeThreshold = 0.166f, QualityEdgeThresholdMin = 0.0833f;

    public bool IsRadialBlur;
    public float RaialBlurCenterX = 0.5f, RaialBlurCenterY = 0.5f, RaialBlurDensity = -1;

    /// <summary>What is dark in it stays sharp; without one, what is near the middle of the rush.</summary>
    public Texture? BlurMaskTexture;

    readonly Glow glow = new();
    readonly Material composite = new("Post/Composite"), correction = new("Post/ColorCorrection");
    readonly Material smooth = new("Post/Smooth"), rush = new("Post/RadialBlur");

    protected override void Apply(RenderTexture picture, RenderTexture into)
    {
        GlowIntensity = Math.Clamp(GlowIntensity, 0, MostGlow);
        Iterations = Math.Clamp(Iterations, 0, MostIterations);
        var drawing = World.Current.Service<Drawing>();
        var left = (IsColorCorrection ? 1 : 0) + (IsFXAA ? 1 : 0) + (IsRadialBlur ? 1 : 0);
        var done = Next();
        Composite(drawing, picture, done);
        if (IsColorCorrection)
            Pass(Corrected());
        if (IsFXAA)
            Pass(Smoothed());
        if (IsRadialBlur)
            Pass(Rushed());

        // The last step paints where the result belongs, the others on borrowed pictures.
        RenderTexture Next() => left-- == 0 ? into : drawing.Borrow(picture.Width, picture.Height);

        void Pass(Material with)
        {
            var next = Next();
            drawing.Paint(done, next, with);
            drawing.GiveBack(done);
            done = next;
        }
    }

    void Composite(Drawing drawing, RenderTexture picture, RenderTexture into)
    {
        glow.From = IsApplyGlow ? GlowThreshold : 0;
        glow.Rest = IsApplyGlow ? BloomIntensity : 0;
        glow.Ratio = OutputRatio;
        glow.Strength = IsApplyGlow && !IsApplyBlur ? GlowPreIntensity : 0;
        glow.Steps = Iterations;
        glow.Spread = BlurSpread;
        glow.Tint = Color.White with { A = Math.Clamp((GlowIntensity - 1) * 0.25f, 0, 1) + 0.25f };
        var shine = glow.Paint(drawing, picture);
        composite.Set(ids.BlurTexHashID, shine);
        var intensity = IsApplyBlur ? BlurGlowIntensity : GlowIntensity;
        composite.Set(ids.GlowIntensityHashID, IsApplyGlow ? intensity : 0);
        composite.Set(ids.OutputIntensityHashID, IsApplyBlur ? 0 : OutputIntensity);
        drawing.Paint(picture, into, composite);
        drawing.GiveBack(shine);
    }

    Material Corrected()
    {
        correction.Set(ids.LookUpTexHashID, LookUpTexture);
        correction.Set(ids.FocusTexHashID, FocusTexture);
        correction.Set(ids.ColorCorrectionInfoHashID, new Vector4(CCBrightness, CCContrast, CCGamma, CCAmount));
        correction.Set(ids.CoeffsHashID, CCCoeffs.AsVector with { W = CCFocusBrightness });
        return correction;
    }

    Material Smoothed()
    {
        smooth.Set(ids.FXAAInfoHashID, new Vector4(QualitySubpix, QualityEdgeThreshold, QualityEdgeThresholdMin, 0));
        return smooth;
    }

    Material Rushed()
    {
        rush.Set(ids.MaskTexHashID, BlurMaskTexture);
        rush.Set(ids.BlurInfoHashID, new Vector4(RaialBlurCenterX, RaialBlurCenterY, RaialBlurDensity, 0));
        return rush;
    }
}
