using System.Numerics;
using Engine.Core;
using Engine.Graphics;

namespace Game.Render;

/// <summary>What the air and the light do to the surroundings. Shaders get it when something has changed.</summary>
[Record]
public sealed class BackgroundEnvironmentInfo
{
    public Color FogColor = new(0.2f, 0.3f, 0.7f);

    /// <summary>Up to which height the fog is thick.</summary>
    public float FogHeight;

    public float FogDensity = 1;
    public float FogStart = 1;
    public float FogEnd = 10;

    /// <summary>How hard the border between light and dark is.</summary>
    public float LightMapPower = 1;

    public float LightMapIntensity = 1;

    /// <summary>Laid over the ground, and drifting; <see cref="Patches"/> without one.</summary>
    public Texture? CloudShadow;

    public float CloudSpeedX = 1;
    public float CloudSpeedZ = 1;
    public float CloudStrength = 1;

    /// <summary>Where snow lies first; <see cref="Patches"/> without one.</summary>
    public Texture? Noise;

    /// <summary>How much snow there is.</summary>
    public float NoiseFactor;

    public Color NoiseColor = new(0.85f, 0.9f, 1);

    /// <summary>How much of the surroundings is seen, from 0 for black to 1.</summary>
    public float OutputColorIntensity = 1;

    (Color, Vector4, Vector4, Vector4, Texture?, Texture?, Color) pushed;

    public bool IsDirty { get; set; } = true;

    public Vector4 FogInfo => new(FogHeight, FogDensity, FogStart, FogEnd);
    public Vector4 LightmapInfo => new(LightMapPower, LightMapIntensity, OutputColorIntensity, 0);
    public Vector4 CloudInfo => new(CloudSpeedX, CloudSpeedZ, CloudStrength, NoiseFactor);

    public void CheckDirty()
    {
        var now = (FogColor, FogInfo, LightmapInfo, CloudInfo, CloudShadow, Noise, NoiseColor);
        IsDirty |= now != pushed;
        pushed = now;
    }

    /// <summary>Tells all shaders.</summary>
    public void Push(Fog fog, ShaderPropertyHashIDs ids)
    {
        fog.Color = FogColor;
        fog.Height = FogHeight;
        fog.Density = FogDensity;
        fog.Near = FogStart;
        fog.Far = FogEnd;
        fog.Spread();
        var all = Material.Shared;
        all.Set(ids.LightmapInfoHashID, LightmapInfo);
        all.Set(ids.CloudInfoHashID, CloudInfo);
        all.Set(ids.CloudShadowTexHashID, CloudShadow ? CloudShadow : Patches.Texture);
        all.Set(ids.NoiseTexHashID, Noise ? Noise : Patches.Texture);
        all.Set(ids.NoiseColorHashID, NoiseColor);
        IsDirty = false;
    }
}
