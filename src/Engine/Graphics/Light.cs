using Engine.Core;

namespace Engine.Graphics;

/// <summary>The sun or the moon: it shines along its forward axis, everywhere. Of several, the one that was switched on last counts.</summary>
public sealed class Light : Component
{
    public Color Color = Color.White;
    public float Strength = 1;

    /// <summary>What reaches the sides that the light does not.</summary>
    public Color Ambient = new(0.4f, 0.4f, 0.5f);

    protected override void OnEnable() => World.Current.Service<Drawing>().Lights.Add(this);

    protected override void OnDisable() => World.Current.Service<Drawing>().Lights.Remove(this);
}
