/*
 * Finds the player and the tagged DynamicWeather, starts a blend when the wanted type differs from
 * the running one, and copies the blended air into BackgoundInfo. UpdateWeather does this in each
 * physics step, while DynamicWeather advances the blend by itself in each frame. Fog heights in
 * the weather's air are relative to the player's ground and become world heights only when
 * written.
 */
using System.Numerics;
using Engine.Core;
using Engine.Graphics;
using Game.Battle;

namespace Game.Render;

// Rain and snow come and go by chance, and follow the player.
public sealed partial class EnvironmentUpdate
{
    const float OverPlayer = 10, LeastOverPlayer = 4, OffGround = 0.15f;

    [Content] bool m_isWeatherUpdate = true, m_isRandomWeatherUpdate = true;

    /// <summary>Seconds until the weather may change.</summary>
    [Content] float m_randomWeatherDuration = 20;

    [Content] WeatherParamsType m_currentType;

    DynamicWeather? m_weather;
    float m_rainDropUpdateTime, untilSearch;
    Vector3 m_rainDropPosition;
    bool hasWeatherAir;

    /// <summary>The air as it was before the weather changed.</summary>
    DyanmicWeatherParamInfo clearAir = DyanmicWeatherParamInfo.Plain;

    /// <summary>Changes within some seconds.</summary>
    public WeatherParamsType WeatherType { get => m_currentType; set => m_currentType = value; }

    public bool RandomWeatherUpdate { get => m_isRandomWeatherUpdate; set => m_isRandomWeatherUpdate = value; }

    /// <summary>Whether there is any weather. Without, the air stays as it is.</summary>
    public bool WeatherUpdate { get => m_isWeatherUpdate; set => m_isWeatherUpdate = value; }

    /// <summary>Whether the world has weather. It needs an object for that, which may come later.</summary>
    bool FindWeather(float delta)
    {
        // Searches at once on the first call, then once a second until something is found.
        if (m_weather || (untilSearch -= delta) > 0)
            return m_weather;
        untilSearch = 1;
        if (GameObject.FindTagged("DynamicWeather") is { } tagged)
            m_weather = tagged.Get<DynamicWeather>();
        ColorClouds();
        return m_weather;
    }

    void UpdateWeather(float delta)
    {
        if (!m_isWeatherUpdate)
            return;
        var (target, ground) = FindPlayer();
        // Must come first: ChangeWeather measures the clear air from this height, and Take
        // replaces it while there is weather.
        if (GetCurrentGraphicOptionInfo() is { IsInitialized: true } level)
            BackgoundInfo.FogHeight = ground + level.fogHeight;
        if (!FindWeather(delta))
            return;
        // SetWeatherParam takes over the type at once, so a change starts just one blend. A type
        // picked by Step below is acted on in the next step.
        if (m_currentType != m_weather!.Type)
            ChangeWeather(ground);
        if (m_isRandomWeatherUpdate)
            WeatherCycle.Step(ref m_currentType, ref m_randomWeatherDuration, delta);
        m_rainDropUpdateTime -= delta;
        if (m_rainDropUpdateTime <= 0)
        {
            m_rainDropUpdateTime = 1;
            m_rainDropPosition = new(target.X, ground + OffGround, target.Z);
        }
        m_weather.SetPositionInfo(target, m_rainDropPosition);
        // Copies once more after clearing, since a blend may end in a frame between two steps and
        // its last values would be missed.
        if (!m_weather.IsClear || hasWeatherAir)
            Take(m_weather.ParamInfo, ground);
        hasWeatherAir = !m_weather.IsClear;
    }

    /// <summary>Where rain begins, and how high the ground is below it. Nowhere if nobody plays.</summary>
    static (Vector3 Target, float Ground) FindPlayer()
    {
        if (!VezPlayerManager.IsInstance() || Actors.GetMainPlayer() is not { } player)
            return default;
        var place = player.Transform.Position;
        // With the player at height 2, a camera at 7 gives 7; one at 5 is below 2 + 4, so 2 + 10 =
        // 12 is taken.
        var height = Camera.Main is { } camera && camera.Transform.Position.Y >= place.Y + LeastOverPlayer
            ? camera.Transform.Position.Y
            : place.Y + OverPlayer;
        return (place with { Y = height }, place.Y);
    }

    void ChangeWeather(float ground)
    {
        var air = BackgoundInfo;
        // A change while weather lasts keeps the older clear air instead of recording a mixture.
        // ParamInfo is set before SetWeatherParam, which begins its blend there.
        if (m_weather!.IsClear)
        {
            clearAir = new(
                air.FogColor, air.FogHeight - ground, air.FogDensity, 0, air.NoiseColor, air.NoiseFactor, air.LightMapIntensity);
            m_weather.ParamInfo = clearAir;
        }
        var next = WeatherCycle.AirOf(m_currentType, GetCurrentGraphicOptionInfo(), clearAir);
        m_weather.SetWeatherParam(m_currentType, next, WeatherCycle.BlendSeconds);
    }

    void Take(in DyanmicWeatherParamInfo weather, float ground)
    {
        BackgoundInfo.FogHeight = ground + weather.m_fogHeight;
        BackgoundInfo.FogColor = weather.m_fogColor;
        BackgoundInfo.FogDensity = weather.m_fogDensity;
        BackgoundInfo.NoiseColor = weather.m_noiseColor;
        BackgoundInfo.NoiseFactor = weather.m_noiseFactor;
        BackgoundInfo.LightMapIntensity = weather.m_sunLeft;
    }
}
