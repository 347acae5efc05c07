using System.Numerics;
using Engine.Core;
using Engine.Graphics;
using Engine.Graphics.Particles;
using Engine.Space;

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

    /// <summary>How many drops or flakes there are at most.</summary>
    public int m_particleMaxCount = 5000;

    /// <summary>How large the room is in which they begin. It notices who is in it.</summary>
    public Vector3 m_particleBox = new(20, 1, 20);

    /// <summary>Where that room has its middle; without a player it stands before the camera.</summary>
    public Vector3 m_particleCenter = new(0, 25, 0);

    public List<WeatherParticles> m_particles = [];

    /// <summary>A layer of clouds above everything.</summary>
    public Renderer? m_cloudRenderer;

    /// <summary>Drops that splash on the ground.</summary>
    public ParticleSystem? m_rainDropParticle;

    WeatherParticles? m_currentParticle, m_prevParticle;
    DyanmicWeatherParamInfo from, to;
    float blendTime, blendDuration, untilChance, strikeTime, m_thunderBackupIntensity;

    // How much of each kind fell when the blend began.
    float prevShare, currentShare;
    bool isLit;
    Light? m_directionalLight;
    Vector3 m_targetPosition;

    /// <summary>The air as it is now; the next weather begins with it.</summary>
    public DyanmicWeatherParamInfo ParamInfo { get; internal set; } = DyanmicWeatherParamInfo.Plain;

    /// <summary>What is there, or on its way.</summary>
    public WeatherParamsType Type { get; private set; }

    /// <summary>Whether one weather is turning into another.</summary>
    public bool CheckWeather() => blendDuration > 0;

    /// <summary>How far that has come, from 0 to 1.</summary>
    public float GetWeatherBlenderPercent() => CheckWeather() ? Math.Min(blendTime / blendDuration, 1) : 1;

    /// <summary>Whether this falls; while one kind turns into another, the old one counts.</summary>
    public bool IsWeatherEffect(WeatherParamsType type) =>
        m_currentParticle != null && (m_prevParticle ?? m_currentParticle).type == type;

    /// <summary>Nothing falls, or what still does is on its way out.</summary>
    public bool IsWeatherNotEffect() => m_currentParticle == null;

    /// <summary>Nothing falls, and nothing is left of what did.</summary>
    public bool IsClear => Type == WeatherParamsType.None && !CheckWeather();

    public WeatherParticles? FindParticle(WeatherParamsType type) =>
        type == WeatherParamsType.None ? null : m_particles.Find(p => p.type == type);

    protected override void OnEnable()
    {
        UpdateBoxCollider();
        foreach (var kind in m_particles)
            Show(kind, kind == m_currentParticle ? 1 : 0);
    }

    public void UpdateBoxCollider()
    {
        var room = GameObject.GetOrAdd<BoxCollider>();
        room.Size = m_particleBox;
        room.Center = m_particleCenter;
        room.IsTrigger = true;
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

    public void SetWeatherParamWithType(WeatherParamsType type, float duration) =>
        SetWeatherParam(type, DyanmicWeatherParamInfo.MakeDyanmicWeatherParamInfo(type), duration);

    /// <param name="duration">Seconds until it is there; 0 for at once.</param>
    public void SetWeatherParam(WeatherParamsType type, in DyanmicWeatherParamInfo dest, float duration)
    {
        EndStrike();
        var next = FindParticle(type);
        if (m_prevParticle != m_currentParticle && m_prevParticle != next)
            Show(m_prevParticle, 0);
        m_prevParticle = m_currentParticle;
        m_currentParticle = next;
        prevShare = ShareOf(m_prevParticle);
        currentShare = ShareOf(next);
        from = ParamInfo;
        to = dest;
        Type = type;
        blendTime = 0;
        blendDuration = duration;
        Blend(GetWeatherBlenderPercent());

        float ShareOf(WeatherParticles? kind) =>
            kind == null ? 0 : (float)kind.particle.Most / Math.Max(m_particleMaxCount, 1);
    }

    protected override void OnFrame()
    {
        if (m_targetPosition != default)
            Transform.Position = m_targetPosition;
        else if (Camera.Main is { } camera)
        {
            var ahead = camera.Transform.Forward * m_particleBox.Length() * 0.5f;
            Transform.Position = camera.Transform.Position + ahead + new Vector3(0, OverCamera, 0);
        }
        blendTime += Time.Delta;
        if (CheckWeather())
            Blend(GetWeatherBlenderPercent());
        else if (ParamInfo.m_thunderTime > 0)
            UpdateThunder(Time.Delta);
    }

    void Blend(float part)
    {
        ParamInfo = DyanmicWeatherParamInfo.Lerp(from, to, part);
        untilChance = ParamInfo.m_thunderTime;
        if (m_prevParticle != m_currentParticle)
            Show(m_prevParticle, prevShare * (1 - part));
        Show(m_currentParticle, float.Lerp(currentShare, 1, part));
        if (part == 1)
        {
            blendDuration = 0;
            m_prevParticle = m_currentParticle;
        }
    }

    /// <summary>What falls thins out and fills up by its number.</summary>
    void Show(WeatherParticles? kind, float part)
    {
        if (kind == null)
            return;
        kind.particle.Most = (int)(m_particleMaxCount * part);
        kind.particle.GameObject.SetActive(part > 0);
        if (kind.type != WeatherParamsType.Rain || !m_rainDropParticle)
            return;
        m_rainDropParticle.Color = m_rainDropParticle.Color with { A = part };
        m_rainDropParticle.GameObject.SetActive(part > 0);
    }

    // ---- Lightning: the sun flickers, weaker and weaker.

    /// <summary>The world's sun, unless its tag keeps it out of this.</summary>
    public static Light? GetCurrentDirectionalLight() =>
        World.Current.Service<Drawing>().Lights.Find(static l => GraphicOptionSetting.LightsTheWorld(l) && l.GameObject.Tag != "DynamicWeatherNotUpdate");

    void UpdateThunder(float delta)
    {
        if (strikeTime > 0)
        {
            strikeTime -= delta;
            isLit = !isLit && strikeTime > 0;
            var flash = isLit ? strikeTime / StrikeSeconds * StrikeStrength : 0;
            if (m_directionalLight)
                m_directionalLight.Strength = m_thunderBackupIntensity + flash;
            if (strikeTime <= 0)
                EndStrike();
            return;
        }
        if ((untilChance -= delta) > 0)
            return;
        untilChance = ParamInfo.m_thunderTime;
        if (RandomMath.GetRandomInt(StrikeChance) != 0 || GetCurrentDirectionalLight() is not { } light)
            return;
        m_directionalLight = light;
        m_thunderBackupIntensity = light.Strength;
        strikeTime = StrikeSeconds;
    }

    void EndStrike()
    {
        if (m_directionalLight)
            m_directionalLight.Strength = m_thunderBackupIntensity;
        m_directionalLight = null;
        strikeTime = 0;
        isLit = false;
    }
}
