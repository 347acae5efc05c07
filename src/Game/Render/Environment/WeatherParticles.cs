using Engine.Core;
using Engine.Graphics.Particles;

namespace Game.Render;

/// <summary>What falls in one kind of weather.</summary>
[Record]
public sealed class WeatherParticles
{
    public WeatherParamsType type;
    public ParticleSystem particle = null!;
}
