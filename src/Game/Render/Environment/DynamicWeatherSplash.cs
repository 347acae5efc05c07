using Engine.Core;
using Game.App;

namespace Game.Render;

/// <summary>Lets rain and snow come and go where nobody plays, as behind a title. The air of the scene stays as it is.</summary>
public sealed class DynamicWeatherSplash : Component
{
    public DynamicWeather? m_weather;

    /// <summary>Changes within some seconds.</summary>
    public WeatherParamsType m_type;

    /// <summary>Seconds until the weather may change.</summary>
    public float m_duration = 20;

    protected override void OnFrame()
    {
        if (!m_weather)
            return;
        if (m_type != m_weather.Type)
        {
            var level = VezRendererManager.GetEnvironment() is { } world ? world.GetCurrentGraphicOptionInfo() : null;
            var air = WeatherCycle.AirOf(m_type, level, DyanmicWeatherParamInfo.Plain);
            m_weather.SetWeatherParam(m_type, air, WeatherCycle.BlendSeconds);
        }
        WeatherCycle.Step(ref m_type, ref m_duration, Time.Delta);
    }
}
