using Engine.Core;
using Engine.Graphics;

namespace Game.Render;

/// <summary>
/// How a lobby's picture is finished; see <see cref="BaseHDROutput"/>. One for each scene,
/// "Scene/HDRProperties/NAME_HDRProperties".
/// </summary>
public sealed class HDRProperties : Component
{
    public float BloomIntensity, GlowThreshold = 0.8f, GlowPreIntensity = 1, GlowIntensity = 1, BlurSpread = 1, OutputIntensity = 1, OutputRatio;
    public float BlurGlowIntensity = 6;
    public float CCAmount = 1, CCBrightness = 1, CCContrast = 1, CCGamma = 1;
    public Color CCCoeffs = Color.White;
}
