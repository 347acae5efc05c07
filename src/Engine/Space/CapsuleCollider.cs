namespace Engine.Space;

/// <summary>The body of an actor: upright, whatever its object does.</summary>
public sealed class CapsuleCollider : RoundCollider
{
    /// <summary>The height from top to bottom, round ends included.</summary>
    public float Height = 2;

    private protected override float LineLength => Height - 2 * Radius;
}
