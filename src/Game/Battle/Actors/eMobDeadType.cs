namespace Game.Battle;

/// <summary>Out of which pose somebody dies.</summary>
public enum eMobDeadType
{
    Dead_Stand,
    Dead_KnockDown,
    Dead_Down,
}
