namespace Game.Battle;

/// <summary>HP, rage and stats of a hero in battle.</summary>
public sealed class CharacterAttribute : BaseObjectAttribute
{
}
