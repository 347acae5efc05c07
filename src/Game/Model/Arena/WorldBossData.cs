namespace Game.Model;

/// <summary>Where the world boss stands, as the server told it last.</summary>
public sealed class WorldBossData
{
}
