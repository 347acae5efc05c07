using System.Numerics;
using Engine.Core;
using Engine.Graphics;
using Engine.Graphics.Particles;
using Game.App;

namespace Game.Render;

/// <summary>
/// Rain, snow and lightning round the player. One kind of weather turns into another within some seconds: less and less of
/// the one falls, more and more of the other.
/// </summary>
public sealed class DynamicWeather : Component
{
    const float StrikeSeconds = 0.5f, StrikeStrength = 2.5f;
    const float OverCamera = 6;
    const int StrikeChance = 5;

    /// <summary>How many of a kind there are at most.</summary>
    public int m_particleMaxCount = 5000;

    /// <summary>The room in which they begin; without a player it stands before the camera.</summary>
    public Vector3 m_particleBox = new(20, 1, 20);

    public List<WeatherParticles> m_particles = [];

    /// <summary>A layer of clouds above everything.</summary>
    public Renderer? m_cloudRenderer;

    /// <summary>Drops that splash on the ground.</summary>
    public ParticleSystem? m_rainDropParticle;

    WeatherParticles? m_currentParticle, m_prevParticle;
    DyanmicWeatherParamInfo from, to;
    float blendTime, blendDuration, untilChance, strikeTime, usualStrength;
    bool isLit;
    Light? m_directionalLight;
    Vector3 m_targetPosition;

    /// <summary>The air as it is now.</summary>
    public DyanmicWeatherParamInfo ParamInfo { get; private set; }

    public WeatherParamsType Type { get; private set; }

    public bool IsBlending => blendDuration > 0;

    /// <summary>Nothing falls, and nothing is left of what did.</summary>
    public bool IsClear => Type == WeatherParamsType.None && !IsBlending;

    protected override void OnEnable()
    {
        foreach (var kind in m_particles)
            kind.particle.GameObject.SetActive(false);
        FadeDrops(0);
    }

    protected override void OnDisable() => EndStrike();

    /// <param name="raindropPosition">On the ground.</param>
    public void SetPositionInfo(Vector3 targetPosition, Vector3 raindropPosition)
    {
        m_targetPosition = targetPosition;
        if (m_rainDropParticle)
            m_rainDropParticle.Transform.Position = raindropPosition;
    }

    public void SetCloudInfo(Color cloudColor)
    {
        if (m_cloudRenderer)
            MaterialPropertySetting.SetColor(m_cloudRenderer.Material, "_CloudColor", cloudColor);
    }

    /// <param name="now">The air from which it begins.</param>
    /// <param name="duration">Seconds until it is there; 0 for at once.</param>
    public void SetWeatherParam(WeatherParamsType type, in DyanmicWeatherParamInfo now, in DyanmicWeatherParamInfo dest, float duration)
    {
        EndStrike();
        if (m_prevParticle != m_currentParticle)
            Show(m_prevParticle, 0);
        (m_prevParticle, m_currentParticle) = (m_currentParticle, m_particles.Find(p => p.type == type && type != WeatherParamsType.None));
        (from, to, Type, blendTime, blendDuration) = (now, dest, type, 0, duration);
        Blend(duration > 0 ? 0 : 1);
    }

    protected override void OnFrame()
    {
        if (m_targetPosition != default)
            Transform.Position = m_targetPosition;
        else if (Camera.Main is { } camera)
            Transform.Position = camera.Transform.Position + camera.Transform.Forward * m_particleBox.Length() * 0.5f + new Vector3(0, OverCamera, 0);
        if (IsBlending)
            Blend(Math.Min((blendTime += Time.Delta) / blendDuration, 1));
        else if (ParamInfo.m_thunderTime > 0)
            UpdateThunder(Time.Delta);
    }

    void Blend(float part)
    {
        ParamInfo = DyanmicWeatherParamInfo.Lerp(from, to, part);
        untilChance = ParamInfo.m_thunderTime;
        if (m_prevParticle != m_currentParticle)
            Show(m_prevParticle, 1 - part);
        Show(m_currentParticle, part);
        if (Type == WeatherParamsType.Rain)
            FadeDrops(part);
        else if (m_prevParticle?.type == WeatherParamsType.Rain)
            FadeDrops(1 - part);
        if (part == 1)
            (blendDuration, m_prevParticle) = (0, m_currentParticle);
    }

    /// <summary>What falls thins out and fills up by its number.</summary>
    void Show(WeatherParticles? kind, float part)
    {
        if (kind == null)
            return;
        kind.particle.Most = (int)(m_particleMaxCount * part);
        kind.particle.GameObject.SetActive(part > 0);
    }

    void FadeDrops(float part)
    {
        if (!m_rainDropParticle)
            return;
        m_rainDropParticle.Color = m_rainDropParticle.Color with { A = part };
        m_rainDropParticle.GameObject.SetActive(part > 0);
    }

    // ---- Lightning: the sun flickers, weaker and weaker.

    void UpdateThunder(float delta)
    {
        if (strikeTime > 0)
        {
            strikeTime -= delta;
            isLit = !isLit && strikeTime > 0;
            if (m_directionalLight)
                m_directionalLight.Strength = usualStrength + (isLit ? strikeTime / StrikeSeconds * StrikeStrength : 0);
            if (strikeTime <= 0)
                EndStrike();
            return;
        }
        if ((untilChance -= delta) > 0)
            return;
        untilChance = ParamInfo.m_thunderTime;
        if (Random.Shared.Next(StrikeChance) != 0 || GraphicOptionSetting.GetCurrentDirectionalLight() is not { } light)
            return;
        (m_directionalLight, usualStrength, strikeTime) = (light, light.Strength, StrikeSeconds);
    }

    void EndStrike()
    {
        if (m_directionalLight)
            m_directionalLight.Strength = usualStrength;
        (m_directionalLight, strikeTime, isLit) = (null, 0, false);
    }
}
