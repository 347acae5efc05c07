namespace Game.Battle;

/// <summary>Who makes way in a crowd: the one with the higher number.</summary>
public enum eAvoidPriority
{
    ForceFirst = 40,
    BossMon = 45,
    Dodge = 46,
    Npc = 47,
    Player = 49,
    Mon = Player,
    Default = 50,
}
