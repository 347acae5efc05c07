using Game.Tables;

namespace Game.Battle;

public class MonsterLifeObject : SkillLifeObject
{
    public MonsterType MobType { get; set; }
}
