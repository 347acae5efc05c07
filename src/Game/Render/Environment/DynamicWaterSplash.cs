using System.Numerics;
using Engine.Core;
using Engine.Graphics;

namespace Game.Render;

/// <summary>Lets those who move, and the camera, leave wakes on a water.</summary>
public sealed class DynamicWaterSplash : Component
{
    const float CameraShare = 2;

    public WaterSurface? m_water;

    /// <summary>How hard a wake strikes the water in a second.</summary>
    public float m_splashForce = 10;

    public float m_splashRadius = 0.25f;

    /// <summary>Who leaves a wake; some may be gone.</summary>
    public GameObject?[] m_splashObject = [];

    // Where each was, and who that was: somebody new has not come from anywhere.
    (Transform? Who, Vector3 Place)[] m_prevSplashObjectPoint = [];
    (Transform? Who, Vector3 Place) cameraPoint;

    protected override void OnDisable()
    {
        m_prevSplashObjectPoint = [];
        cameraPoint = default;
    }

    protected override void OnPhysicsStep()
    {
        if (!m_water || m_splashObject.Length == 0 || Camera.Main is not { } camera)
            return;
        Array.Resize(ref m_prevSplashObjectPoint, m_splashObject.Length);
        for (var i = 0; i < m_splashObject.Length; i++)
            if (m_splashObject[i] is { } one && one)
                Follow(one.Transform, ref m_prevSplashObjectPoint[i], 1);
        Follow(camera.Transform, ref cameraPoint, CameraShare);
    }

    void Follow(Transform who, ref (Transform? Who, Vector3 Place) last, float share)
    {
        var place = who.Position;
        if (last.Who == who && last.Place != place)
            m_water!.Splash(last.Place, place, m_splashRadius * share, -m_splashForce * share * Time.Delta);
        last = (who, place);
    }
}
