/*
 * Turns a private copy of the sky material and exchanges its look between day and night. InitSky
 * makes the copy on enabling and DropSky destroys it on disabling. UpdateSky runs in each physics
 * step ahead of UpdateWeather, so a fog colour written by the weather reaches the horizon one step
 * later. The exchange is a routine that waits until the surroundings have faded out.
 */
using System.Collections;
using Engine.Core;
using Engine.Graphics;

namespace Game.Render;

// The sky turns slowly; after half a turn it is night.
public sealed partial class EnvironmentUpdate
{
    const float HalfTurn = 180, Dusk = 0.5f, Dawn = 0.25f;

    static readonly PropertyId rotationId = "_Rotation", horizonId = "_HorizontalColor";

    [Content] Material? m_skyboxSunnyMaterial, m_skyboxNightMaterial;
    [Content] Color m_sunnyCloudColor = new(170 / 255f, 170 / 255f, 170 / 255f);
    [Content] Color m_nightCloudColor = new(100 / 255f, 100 / 255f, 100 / 255f);

    /// <summary>Degrees a second.</summary>
    [Content] float m_skyRotationSpeed = 0.5f;

    /// <summary>A copy of its own, since it changes.</summary>
    Material? m_currentSkyMaterial;
    Color m_skyboxColor;
    float m_skyRotation;
    bool m_isNight;
    Routine? skyChange;

    static Drawing Drawing => World.Current.Service<Drawing>();

    /// <summary>The world's day, or else the sky that the scene has already.</summary>
    void InitSky()
    {
        if ((m_skyboxSunnyMaterial ? m_skyboxSunnyMaterial : Drawing.Sky) is not { } original || !original)
            return;
        Drawing.Sky = m_currentSkyMaterial = new(original);
        if (original.Has(rotationId))
            m_skyRotation = original.GetFloat(rotationId);
        // Forgets the last horizon colour, so that UpdateSky gives the fog colour to the new copy.
        m_skyboxColor = default;
    }

    void DropSky()
    {
        // A sky that somebody else has put up stays; only our own copy leaves the slot before it
        // is destroyed.
        if (m_currentSkyMaterial && Drawing.Sky == m_currentSkyMaterial)
            Drawing.Sky = null;
        DestroyNow(m_currentSkyMaterial);
        m_currentSkyMaterial = null;
    }

    void UpdateSky(float delta)
    {
        if (Drawing.Sky != m_currentSkyMaterial)
            InitSky(); // somebody has put up another one
        if (!m_currentSkyMaterial)
            return;
        m_skyRotation += m_skyRotationSpeed * delta;
        // From 0 at 0.5 degrees a second, night begins after 360 seconds and day after 720. The
        // flag keeps the change from restarting in every step past 180.
        if (m_skyRotation > HalfTurn && !m_isNight)
        {
            m_isNight = true;
            ChangeSkybox(true, Dusk, Dawn);
        }
        if (m_skyRotation > 2 * HalfTurn)
        {
            m_isNight = false;
            m_skyRotation = 0;
            ChangeSkybox(false, Dusk, Dawn);
        }
        m_currentSkyMaterial.Set(rotationId, m_skyRotation);
        if (m_skyboxColor == BackgoundInfo.FogColor)
            return;
        m_skyboxColor = BackgoundInfo.FogColor;
        m_currentSkyMaterial.Set(horizonId, m_skyboxColor);
        ColorClouds();
    }

    void ColorClouds()
    {
        if (m_weather)
            m_weather.SetCloudInfo(m_isNight ? m_nightCloudColor : m_sunnyCloudColor);
    }

    /// <summary>The surroundings go dark, and come back under the other sky.</summary>
    public void ChangeSkybox(bool isNight, float fadOutDuration, float fadInDuration)
    {
        if (!m_currentSkyMaterial || !m_skyboxSunnyMaterial || !m_skyboxNightMaterial)
            return;
        // A change still waiting would otherwise copy its sky over this one.
        skyChange?.Stop();
        skyChange = StartRoutine(Change());

        IEnumerator Change()
        {
            ChangeOutputColorIntensity(1, 0, fadOutDuration);
            yield return Wait.Seconds(fadOutDuration);
            m_currentSkyMaterial.CopyFrom(isNight ? m_skyboxNightMaterial : m_skyboxSunnyMaterial);
            // The copied material brings its own horizon colour, and UpdateSky sets that only when
            // the fog colour changes. The angle is set again in each step anyway.
            m_currentSkyMaterial.Set(horizonId, m_skyboxColor);
            ColorClouds();
            ChangeOutputColorIntensity(0, 1, fadInDuration);
        }
    }
}
