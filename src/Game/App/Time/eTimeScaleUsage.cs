namespace Game.App;

/// <summary>What slows the game down or speeds it up; a higher one wins.</summary>
public enum eTimeScaleUsage
{
    General = 0,
    NormalAttack = 1,
    SkillAttack = 2,
    Tag = 3,
    EventScene = 4,
    Manual = 5,
}
