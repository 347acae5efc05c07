using System.Numerics;
using Engine.Core;
using Engine.Space;
using Game.Battle;

namespace Game.Stage;

/// <summary>A volume that tells when somebody has come in on one side and left it on the other.</summary>
public sealed class GateTrigger : Component
{
    static int s_GlobalCount;

    /// <summary>The gate's volume. Unless one is given, it is that on its own object.</summary>
    public Collider? m_coll;

    public string[] m_arrAllowedTags = [ActorTag.Pc];

    /// <summary>How many passages the gate tells of; 0 for all.</summary>
    public int m_repeatCount;

    readonly TriggerEvent4 m_eventHandler = new();

    // Whether each who is inside came from the front.
    readonly Dictionary<Collider, bool> m_enteredDirection = [];
    int m_triggerCount;

    public int TriggerIndex { get; set; }

    public int RepeatCount { set => m_repeatCount = Math.Max(0, value); }

    public void AddEventHandler(Action<Collider, Collider, bool, int> func) => m_eventHandler.Add(func);

    protected override void OnCreate() => TriggerIndex = s_GlobalCount++;

    protected override void OnTriggerEnter(Collider other)
    {
        if (m_arrAllowedTags.Contains(other.GameObject.Tag))
            m_enteredDirection[other] = CameFromFront(other);
    }

    protected override void OnTriggerLeave(Collider other)
    {
        if (m_enteredDirection.Remove(other, out var cameFromFront)
            && other
            && IsInFront(other.Transform.Position) != cameFromFront
            && (++m_triggerCount <= m_repeatCount || m_repeatCount == 0))
            m_eventHandler.Raise(m_coll ? m_coll : Get<Collider>()!, other, cameFromFront, TriggerIndex);
    }

    /// <summary>
    /// In a long frame it can be past the middle at once. Who turns up inside has taken over from somebody who came in.
    /// </summary>
    bool CameFromFront(Collider guest) => guest.Way == default || IsInFront(guest.Transform.Position - guest.Way);

    bool IsInFront(Vector3 place) => Vector3.Dot(place - Transform.Position, Transform.Forward) > 0;
}
