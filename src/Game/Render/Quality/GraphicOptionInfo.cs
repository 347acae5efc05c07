using Engine.Core;
using Engine.Graphics;

namespace Game.Render;

/// <summary>Light and air of a world at some levels of quality.</summary>
[Record]
public sealed class GraphicOptionInfo
{
    public Color directionalLightColor = Color.White, directionalLightColor_Sub1 = Color.White, directionalLightColor_Sub2 = Color.White;
    public float directionalLightIntensity = 1;

    /// <summary>The light that lies on everything, also in the shade.</summary>
    public Color ambientColor = Color.White;

    /// <summary>
    /// How much of <see cref="ambientColor"/> shines on surfaces that look up, and on those that look down.
    /// </summary>
    public float ambientUpperIntensity = 1, ambientLowerIntensity = 1;

    public Color specularColor = Color.White;

    public Color fogColor = Color.White, fogColor_sub1 = Color.White, fogColor_sub2 = Color.White;
    public float fogHeight, fogHeight_sub1, fogHeight_sub2;
    public float fogDensity, fogDensity_sub1, fogDensity_sub2;
    public float fogStart = 1, fogStart_sub1 = 1, fogStart_sub2 = 1;
    public float fogEnd = 10, fogEnd_sub1 = 10, fogEnd_sub2 = 10;

    /// <summary>How far what is bright shines over its edges.</summary>
    public int hdrIterations = 5;

    /// <summary>How much snow lies.</summary>
    public float noiseFactor;
    public Color noiseColor = Color.White;

    /// <summary>Somebody has filled it in. A world without such a record keeps the light that its scene has.</summary>
    public bool IsInitialized { get; set; }
}
