using Engine.Core;
using Engine.Space;

namespace Game.Stage;

/// <summary>Where the hero stands at first, and where it faces. Scenes ask for the object by its name.</summary>
public sealed class StartPoint : Component;

/// <summary>Pins the agent on its object: it neither walks nor is pushed.</summary>
public sealed class NotWalkable : Component
{
    const int NoGround = 2;

    protected override void OnStart() => Get<NavAgent>()?.AreaMask = NoGround;
}
