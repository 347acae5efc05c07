using Engine.Core;

namespace Engine.Graphics;

/// <summary>
/// The sun or the moon: it shines along its forward axis, everywhere. Of several, the one that was
/// switched on last counts.
/// </summary>
public sealed class Light : Component
{
    public Color Color = Color.White;
    public float Strength = 1;

    /// <summary>What reaches the sides that the light does not.</summary>
    public Color Ambient = new(0.4f, 0.4f, 0.5f);

    /// <summary>
    /// What reaches sides that face down, where the ground throws light back; if not set, as much as from above.
    /// </summary>
    public Color? Ground;

    /// <summary>Which shadows it throws. The quality of drawing may allow less.</summary>
    public ShadowKind Shadows = ShadowKind.Soft;

    /// <summary>How much of the light a shadow takes away.</summary>
    public float ShadowStrength = 1;

    /// <summary>
    /// How far off a surface shadows begin, in spots of the shadow's own picture. More mends stripes on what is lit.
    /// </summary>
    public float ShadowBias = 1.5f;

    /// <summary>One bit for each layer that it is meant for.</summary>
    public uint LayerMask = uint.MaxValue;

    protected override void OnEnable() => World.Current.Service<Drawing>().Lights.Add(this);

    protected override void OnDisable() => World.Current.Service<Drawing>().Lights.Remove(this);
}
