namespace Engine.Space;

public sealed class SphereCollider : RoundCollider
{
    private protected override float LineLength => 0;
}
