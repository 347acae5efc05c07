using System.Numerics;

namespace Game.Render;

/// <summary>Lets the pictures on an effect's bodies run, from the beginning each time it is switched on.</summary>
public sealed class FXUVAnimationRendererSetting : GatheringRendererSetting
{
    public bool m_loop;

    /// <summary>Seconds of one round; 0 for none.</summary>
    public float m_currentLifeDuration;

    /// <summary>Pictures across and down.</summary>
    public Vector2 m_tileInfo = Vector2.One;

    /// <summary>Pictures a second.</summary>
    public float m_aniSpeed;

    public float m_aniStartFrame = 1;

    float m_currentLifeTime;
    bool isOver;

    public override RendererSettingType GetRendererSettingType() => RendererSettingType.FX_UVAnimation;

    protected override void OnCreate() => Refresh();

    protected override void OnEnable()
    {
        base.OnEnable();
        m_currentLifeTime = 0;
        isOver = false;
    }

    protected override void OnFrame()
    {
        if (m_currentLifeDuration <= 0 || isOver)
            return;
        m_currentLifeTime += Time.Delta;
        if (m_currentLifeTime >= m_currentLifeDuration)
        {
            m_currentLifeTime = m_loop ? m_currentLifeTime % m_currentLifeDuration : 0;
            isOver = !m_loop;
        }
        if (Ids is not { } ids)
            return;
        SetVector(ids.TimeOffsetHashID, new(m_currentLifeTime, m_currentLifeTime / m_currentLifeDuration, 0, 0));
        SetVector(ids.AnimationInfoHashID, new(m_tileInfo, m_aniSpeed, m_aniStartFrame));
    }
}
