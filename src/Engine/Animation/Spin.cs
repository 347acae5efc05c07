using Engine.Core;

namespace Engine.Animation;

/// <summary>Turns its object round and round.</summary>
public sealed class Spin : Component
{
    public float DegreesPerSecond = 30;

    protected override void OnFrame() => Transform.LocalYaw += DegreesPerSecond * Time.Delta;
}
