namespace Rules.Fight;

/// <summary>What has hit somebody, as client and server tell each other in a live match.</summary>
public enum HitType : uint
{
    Normal = 1,
    Skill = 2,
    NormalMissile = 3,
    SkillMissile = 4,
}
