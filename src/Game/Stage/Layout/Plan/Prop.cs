using Engine.Core;

namespace Game.Stage;

/// <summary>Something that was put into a stage by hand. Nobody walks through it, and the land grows nothing there.</summary>
public sealed class Prop : Component
{
    /// <summary>The room that it takes at scale 1.</summary>
    public float Radius = 1;

    public float Reach => Radius * Transform.Scale.X;
}
