namespace Rules.Fight;

/// <summary>Whom a skill is for.</summary>
public enum eSkillTargetType
{
    eTarget = 1,
    eAlly = 2,
    eMe = 3,
    eMe_eAlly = 4,
    eAll = 5,
    eTarget_Far = 6,
    eTarget_Ally = 7,
    eTarget_Me = 8,
    eMax = 9,
}
