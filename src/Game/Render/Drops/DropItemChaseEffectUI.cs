using System.Numerics;
using Engine.Core;
using Game.App;

namespace Game.Render;

/// <summary>
/// Flies from one thing on a screen to another each time it is switched on. As for all effects there, a unit is 100
/// pixels.
/// </summary>
public sealed class DropItemChaseEffectUI : Component
{
    const float Unit = 100;

    public GameObject? m_goStartTarget, m_goDestTarget;

    /// <summary>What is seen flying.</summary>
    public GameObject? m_goRootAxeObject;

    /// <summary>Shown where it arrives.</summary>
    public GameObject? m_goExplosionObject;

    /// <summary>The way that it sets out.</summary>
    public Vector3 m_v3FaceDir = Vector3.UnitY;

    /// <summary>Seconds that it curves before it shoots home.</summary>
    public float m_fSlerpMoveTime = 0.5f;

    /// <summary>How fast it sets out.</summary>
    public float m_fSlerpMoveSpeed = 6;

    /// <summary>Seconds before it sets out.</summary>
    public float m_fDelayMoveTime;

    ChaseFlight? flight;
    float m_fCurDelayMoveTime;
    bool m_bExplosion;

    /// <summary>Begins anew, from its start target, and keeps these values for later flights.</summary>
    public void StartChase(GameObject goDestTarget, Vector3 v3StartDir, float fSlerpTime, float fSlerpSpeed, float fDelayTime = 0)
    {
        m_goDestTarget = goDestTarget;
        m_v3FaceDir = v3StartDir;
        m_fSlerpMoveTime = fSlerpTime;
        m_fSlerpMoveSpeed = fSlerpSpeed;
        m_fDelayMoveTime = fDelayTime;
        Restart();
    }

    /// <summary>Lets a copy of that template be what flies. One made before is used again.</summary>
    public void CreateTargetObject(string path)
    {
        var made = Transform.Find($"{path[(path.LastIndexOf('/') + 1)..]}(Clone)") is { } known
            ? known.GameObject
            : VezAssetBundleManager.Instantiate(path, Transform);
        if (!made)
            return;
        made.Transform.LocalPosition = default;
        made.Transform.LocalScale = Vector3.One;
        if (made != m_goRootAxeObject)
            StagedEffect.SetActiveEffect(m_goRootAxeObject, false);
        m_goRootAxeObject = made;
    }

    protected override void OnEnable() => Restart();

    void Restart()
    {
        flight = null;
        m_fCurDelayMoveTime = m_fDelayMoveTime;
        m_bExplosion = false;
        StagedEffect.SetActiveEffect(m_goRootAxeObject, false);
        StagedEffect.SetActiveEffect(m_goExplosionObject, false);
    }

    protected override void OnFrame()
    {
        if (m_bExplosion || !m_goDestTarget)
            return;
        // Not before now: a screen that has just been made stands nowhere yet, and a trail would show the jump.
        var flying = flight ?? SetOut();
        if ((m_fCurDelayMoveTime -= Time.Delta) <= 0)
            m_bExplosion = flying.Step(m_goDestTarget.Transform.Position / Unit, Time.Delta);
        flight = flying;
        Transform.Position = flying.Place * Unit;
        if (m_bExplosion)
            Arrive();
    }

    ChaseFlight SetOut()
    {
        if (m_goStartTarget)
            Transform.Position = m_goStartTarget.Transform.Position;
        StagedEffect.SetActiveEffect(m_goRootAxeObject, true);
        return new(Transform.Position / Unit, m_v3FaceDir, m_fSlerpMoveTime, m_fSlerpMoveSpeed);
    }

    void Arrive()
    {
        StagedEffect.SetActiveEffect(m_goRootAxeObject, false);
        if (m_goExplosionObject)
            m_goExplosionObject.Transform.Position = Transform.Position;
        StagedEffect.SetActiveEffect(m_goExplosionObject, true);
    }
}
