namespace Game.Battle;

/// <summary>With which clip a monster appears.</summary>
public enum eSpawnType
{
    None,
    Spawn1,
    Spawn2,
}
