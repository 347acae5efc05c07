using System.Numerics;
using Engine.Animation;
using Engine.Core;
using Engine.Space;

namespace Game.Stage;

/// <summary>Lets somebody who is only scenery walk a route, with the agent on its object.</summary>
public sealed class PatrolMove : Component
{
    const float Arrived = 0.5f;

    public GameObject m_goPathRoot;
    public float m_fMoveSpeed = 2;

    readonly Route route = new();

    protected override void OnStart()
    {
        route.Read(m_goPathRoot);
        if (GetBelow<ClipPlayer>() is { DefaultClip.Name: var name } clips)
            clips.Play((name.LastIndexOf('_') is >= 0 and var end ? name[..end] : name) + "_WALK");
        GoOn();
    }

    protected override void OnFrame() => UpdateMove();

    void UpdateMove()
    {
        if (Get<NavAgent>() is not { Enabled: true } agent
            || Vector3.Distance(agent.Destination, Transform.Position) >= Arrived)
            return;
        route.Index = route.NearestTo(Transform.Position);
        // Nobody turns back before the first step.
        if (route.Next == null || route.Index > 0 && route.Index < route.Count - 1)
            route.TurnIfMarked();
        if (route.Next != null)
            route.Advance();
        GoOn();
    }

    void GoOn()
    {
        if (route.Current is not { } point || Get<NavAgent>() is not { Enabled: true } agent)
            return;
        agent.Speed = m_fMoveSpeed;
        agent.Destination = point.Transform.Position;
    }
}
