namespace Game.Battle;

/// <summary>A monster that thinks for itself.</summary>
public class MonsterFsmLifeObject : MonsterLifeObject
{
}
