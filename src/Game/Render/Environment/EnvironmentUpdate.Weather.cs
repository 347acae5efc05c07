using System.Numerics;
using Engine.Core;
using Engine.Graphics;
using Game.App;
using Game.Battle;

namespace Game.Render;

// Rain and snow come and go by chance, and follow the player.
public sealed partial class EnvironmentUpdate
{
    const float BlendSeconds = 10, OverPlayer = 10, LeastOverPlayer = 4, OffGround = 0.15f;

    [Content] bool m_isWeatherUpdate = true, m_isRandomWeatherUpdate = true;

    /// <summary>Seconds until the weather may change.</summary>
    [Content] float m_randomWeatherDuration = 20;

    [Content] WeatherParamsType m_currentType;

    WeatherParamsType m_preType;
    DynamicWeather? m_weather;
    float m_randomWeatherCurrentTime, m_rainDropUpdateTime;
    Vector3 m_rainDropPosition;
    bool hasWeatherAir;

    /// <summary>Changes within some seconds.</summary>
    public WeatherParamsType WeatherType { get => m_currentType; set => m_currentType = value; }

    public bool RandomWeatherUpdate { get => m_isRandomWeatherUpdate; set => m_isRandomWeatherUpdate = value; }

    /// <summary>Only a world with an object for it has weather.</summary>
    protected override void OnStart() => m_weather = GetBelow<DynamicWeather>() ?? GameObject.FindTagged("DynamicWeather")?.Get<DynamicWeather>();

    void UpdateWeather(float delta)
    {
        var (target, ground) = FindPlayer();
        if (VezSceneManager.CurrentScene?.GetSceneType() == SceneType.GameScene && GetCurrentGraphicOptionInfo() is { IsInitialized: true } level)
            BackgoundInfo.FogHeight = ground + level.fogHeight;
        if (!m_isWeatherUpdate || !m_weather)
            return;
        if (m_currentType != m_preType)
            ChangeWeather(ground);
        if (m_isRandomWeatherUpdate)
            RollWeather(delta);
        m_rainDropUpdateTime -= delta;
        if (m_rainDropUpdateTime <= 0)
            (m_rainDropUpdateTime, m_rainDropPosition) = (1, new(target.X, ground + OffGround, target.Z));
        m_weather.SetPositionInfo(target, m_rainDropPosition);
        if (!m_weather.IsClear || hasWeatherAir)
            Take(m_weather.ParamInfo, ground);
        hasWeatherAir = !m_weather.IsClear;
    }

    /// <summary>Where rain begins, and how high the ground is below it. Nowhere if nobody plays.</summary>
    static (Vector3 Target, float Ground) FindPlayer()
    {
        if (!VezPlayerManager.IsInstance() || VezPlayerManager.Instance.GetMainPlayer() is not { } player)
            return default;
        var place = player.Transform.Position;
        var height = Camera.Main is { } camera && camera.Transform.Position.Y >= place.Y + LeastOverPlayer ? camera.Transform.Position.Y : place.Y + OverPlayer;
        return (place with { Y = height }, place.Y);
    }

    void ChangeWeather(float ground)
    {
        var air = BackgoundInfo;
        var now = new DyanmicWeatherParamInfo(air.FogColor, air.FogHeight - ground, air.FogDensity, 0, air.NoiseColor, air.NoiseFactor, air.LightMapIntensity);
        if (m_preType == WeatherParamsType.None && m_weather!.IsClear)
            clearAir = now;
        var dest = m_currentType != WeatherParamsType.None ? DyanmicWeatherParamInfo.MakeDyanmicWeatherParamInfo(m_currentType)
            : GetCurrentGraphicOptionInfo() is { IsInitialized: true } level
                ? new(level.fogColor, level.fogHeight, level.fogDensity, 0, level.noiseColor, level.noiseFactor, clearAir.m_sunLeft) : clearAir;
        m_weather!.SetWeatherParam(m_currentType, now, dest, BlendSeconds);
        m_preType = m_currentType;
    }

    /// <summary>As it was before it began to rain.</summary>
    DyanmicWeatherParamInfo clearAir;

    void RollWeather(float delta)
    {
        m_randomWeatherCurrentTime += delta;
        if (m_randomWeatherCurrentTime < m_randomWeatherDuration)
            return;
        (m_randomWeatherCurrentTime, m_randomWeatherDuration) = (0, 20 + Random.Shared.NextSingle() * 5);
        if (m_currentType != WeatherParamsType.None)
            m_currentType = WeatherParamsType.None;
        else if (Random.Shared.Next(4) == 0 && (WeatherParamsType)Random.Shared.Next(3) is not WeatherParamsType.None and var next)
            (m_currentType, m_randomWeatherDuration) = (next, 40 + Random.Shared.NextSingle() * 5);
    }

    void Take(in DyanmicWeatherParamInfo weather, float ground)
    {
        BackgoundInfo.FogHeight = ground + weather.m_fogHeight;
        (BackgoundInfo.FogColor, BackgoundInfo.FogDensity) = (weather.m_fogColor, weather.m_fogDensity);
        (BackgoundInfo.NoiseColor, BackgoundInfo.NoiseFactor, BackgoundInfo.LightMapIntensity) = (weather.m_noiseColor, weather.m_noiseFactor, weather.m_sunLeft);
    }
}
