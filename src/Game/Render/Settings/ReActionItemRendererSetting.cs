using System.Numerics;
using Engine.Core;
using Engine.Graphics;

namespace Game.Render;

/// <summary>Lets a highlight glide over an item, faster and faster to its far side, and pause.</summary>
public sealed class ReActionItemRendererSetting : GatheringRendererSetting
{
    const float LongestDelay = 4.5f, Slowest = 30, Faster = 2.1f;

    /// <summary>Seconds until the first time; below 0 for any, so that items beside each other differ.</summary>
    public float m_fInitDelayTime = -1;

    /// <summary>Seconds after each round.</summary>
    public float m_fInitPauseTime;

    float wait, m_fCurAngle;

    public override RendererSettingType GetRendererSettingType() => RendererSettingType.BG_Base;

    protected override void OnCreate() => Refresh();

    protected override void OnEnable()
    {
        if (m_fInitDelayTime < 0)
            m_fInitDelayTime = Random.Shared.NextSingle() * LongestDelay;
        wait = m_fInitDelayTime;
        m_fCurAngle = 0;
    }

    protected override void OnDisable() => Light(0);

    protected override void OnFrame()
    {
        if ((wait -= Time.Delta) > 0)
            return;
        var speed = Slowest + Faster * Math.Min(m_fCurAngle, 360 - m_fCurAngle);
        var angle = m_fCurAngle + speed * Time.Delta;
        if (angle >= 360)
            wait = m_fInitPauseTime;
        m_fCurAngle = angle % 360;
        Light(m_fCurAngle);
    }

    void Light(float angle)
    {
        var way = Camera.Main is { } camera ? camera.Transform.Forward : Vector3.UnitZ;
        if (Ids is { } ids)
            SetVector(ids.RampRotVecInfoHashID, new(Vector3.Transform(way, Angles.Yaw(angle)), 1));
    }
}
