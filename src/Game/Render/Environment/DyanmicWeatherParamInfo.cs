using Engine.Graphics;

namespace Game.Render;

/// <summary>What a kind of weather does to the air.</summary>
/// <param name="m_fogHeight">Above the ground.</param>
/// <param name="m_thunderTime">Seconds from one chance of lightning to the next; 0 for none.</param>
/// <param name="m_noiseFactor">How much snow lies.</param>
/// <param name="m_sunLeft">How much of its light reaches the surroundings. Bodies stay as bright as ever.</param>
public readonly record struct DyanmicWeatherParamInfo(Color m_fogColor, float m_fogHeight, float m_fogDensity,
    float m_thunderTime, Color m_noiseColor, float m_noiseFactor, float m_sunLeft = 1)
{
    static readonly Color grey = new(0.5f, 0.5f, 0.5f);

    /// <summary>Nothing in it.</summary>
    public static readonly DyanmicWeatherParamInfo Plain = new(grey, 0, 0, 0, grey, 0);

    public static DyanmicWeatherParamInfo MakeDyanmicWeatherParamInfo(WeatherParamsType type) => type switch
    {
        WeatherParamsType.Rain => new(new(0.2133f, 0.2714f, 0.3498f), 21, 2, 0.5f, grey, 0, 0.35f),
        WeatherParamsType.Snow =>
            new(new(0.4682f, 0.4682f, 0.4682f), 21, 1.5f, 0, new(186 / 255f, 226 / 255f, 1), 0.45f, 0.7f),
        _ => Plain,
    };

    public static DyanmicWeatherParamInfo Lerp(in DyanmicWeatherParamInfo from, in DyanmicWeatherParamInfo to, float t) => new(
        Color.Lerp(from.m_fogColor, to.m_fogColor, t),
        float.Lerp(from.m_fogHeight, to.m_fogHeight, t),
        float.Lerp(from.m_fogDensity, to.m_fogDensity, t),
        to.m_thunderTime,
        Color.Lerp(from.m_noiseColor, to.m_noiseColor, t),
        float.Lerp(from.m_noiseFactor, to.m_noiseFactor, t),
        float.Lerp(from.m_sunLeft, to.m_sunLeft, t));
}
