namespace Game.Render;

/// <summary>Now and then it rains or snows for a while, and then it clears up.</summary>
static class WeatherCycle
{
    /// <summary>How long one weather takes to turn into another.</summary>
    public const float BlendSeconds = 10;

    const float ClearSeconds = 20, FoulSeconds = 40, Spread = 5;

    /// <param name="left">Seconds until the weather may change.</param>
    public static void Step(ref WeatherParamsType type, ref float left, float delta)
    {
        if ((left -= delta) > 0)
            return;
        type = type == WeatherParamsType.None && RandomMath.GetRandomInt(4) == 0
            ? (WeatherParamsType)RandomMath.GetRandomInt(3)
            : WeatherParamsType.None;
        left = (type == WeatherParamsType.None ? ClearSeconds : FoulSeconds) + (float)RandomMath.GetRandomDouble(Spread);
    }

    /// <summary>
    /// The air of a weather. That of clear weather is what the world has at this level of quality, if it says so.
    /// </summary>
    public static DyanmicWeatherParamInfo AirOf(WeatherParamsType type, GraphicOptionInfo? level,
        in DyanmicWeatherParamInfo clear)
    {
        if (type != WeatherParamsType.None)
            return DyanmicWeatherParamInfo.MakeDyanmicWeatherParamInfo(type);
        return level is not { IsInitialized: true }
            ? clear
            : new(level.fogColor, level.fogHeight, level.fogDensity, 0, level.noiseColor, level.noiseFactor, clear.m_sunLeft);
    }
}
