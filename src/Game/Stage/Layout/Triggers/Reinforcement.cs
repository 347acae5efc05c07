namespace Game.Stage;

/// <summary>Those on its object's points come once, to the side of whoever has set it off.</summary>
public sealed class Reinforcement : OneTimeTrigger
{
    protected override void Fire() => Get<SpawnSummoner>()?.StartSpawn(false);
}
