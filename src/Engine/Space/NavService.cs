using Engine.Core;

namespace Engine.Space;

/// <summary>Keeps the mesh up to date with the ground that is there, and moves all agents.</summary>
sealed class NavService : WorldService
{
    readonly List<Ground> grounds = [];
    readonly List<NavAgent> agents = [];
    NavMesh? mesh;

    public override Phase Phase => Phase.Animate;

    /// <summary>Before clips, so that poses are made where the actors have come to.</summary>
    public override int Order => -100;

    public NavMesh Mesh => mesh ??= NavMeshBuilder.Build(grounds);

    public void Add(Ground ground)
    {
        grounds.Add(ground);
        mesh = null;
    }

    public void Remove(Ground ground)
    {
        grounds.Remove(ground);
        mesh = null;
    }

    public void Add(NavAgent agent) => agents.Add(agent);

    public void Remove(NavAgent agent) => agents.Remove(agent);

    protected override void Step()
    {
        if (Time.Delta <= 0 || Mesh.IsEmpty)
            return;
        foreach (var agent in agents)
            agent.BeginStep();
        foreach (var agent in agents)
            agent.Walk(agents);
        Crowd.Separate(agents);
        foreach (var agent in agents)
            agent.EndStep();
    }
}
