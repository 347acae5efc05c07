using Game.Tables;

namespace Game.Battle;

public class MonsterLifeObject : BaseLifeObject
{
    public MonsterType MobType { get; set; }
}
