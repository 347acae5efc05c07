using System.Numerics;
using Engine.Core;

namespace Engine.Graphics;

/// <summary>
/// Hides what is far away and stands behind everything: its colour at the horizon, the camera's background above. Of
/// several, the one that was switched on last counts.
/// </summary>
public sealed class Fog : Component
{
    static readonly PropertyId colorId = "_FogColor", infoId = "_FogInfo";

    public Color Color = Color.White;

    /// <summary>The distance at which it begins.</summary>
    public float Near = 10;

    /// <summary>The distance from which on nothing else is seen.</summary>
    public float Far = 100;

    /// <summary>Up to which height it is thick; above, it thins out.</summary>
    public float Height = 1000;

    /// <summary>How much it hides at most, from 0 to 1.</summary>
    public float Density = 1;

    /// <summary>How brightly the light shows through it, from 0 to 1.</summary>
    public float Sun;

    protected override void OnEnable() => World.Current.Service<Drawing>().Fogs.Add(this);

    protected override void OnDisable() => World.Current.Service<Drawing>().Fogs.Remove(this);

    /// <summary>Tells all shaders how this fog is.</summary>
    public void Spread()
    {
        Material.Shared.Set(colorId, Color.AsVector * Color.AsVector);
        Material.Shared.Set(infoId, new Vector4(Height, Density, Near, Far));
    }
}
