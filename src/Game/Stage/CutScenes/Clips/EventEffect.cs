using System.Numerics;
using Engine.Core;
using Game.Render;
using Rules.Tables;

namespace Game.Stage;

/// <summary>Plays effects, one after the other, round its object.</summary>
public sealed class EventEffect : EventComponentBase
{
    [Record]
    public sealed class EffectContext
    {
        public eCommonEffect m_effect;

        /// <summary>Seconds after the one before.</summary>
        public float m_relativeTime;

        /// <summary>How far the effect is off the clip's object, in the axes of the world.</summary>
        public Vector3 m_relativePosition;
    }

    const float Moment = 0.1f;

    public List<EffectContext> m_effects = [];

    int next;
    float lastTime;

    protected override float MeasuredLength => m_effects.Sum(effect => effect.m_relativeTime) + Moment;

    public override eEventComponentType GetEventType() => eEventComponentType.Effect;

    public override bool Prepare()
    {
        next = 0;
        lastTime = 0;
        return m_effects.Count > 0 && base.Prepare();
    }

    public override void Forward(float time)
    {
        base.Forward(time);
        while (next < m_effects.Count && m_effects[next] is var due && lastTime + due.m_relativeTime <= SeekTime)
        {
            next++;
            lastTime += due.m_relativeTime;
            var place = Transform.Position + due.m_relativePosition;
            VezEffectManager.Instance.PlayEffectCommon(due.m_effect, place, Transform.Rotation, Name, Vector3.One);
        }
    }
}
