namespace Rules.Fight;

/// <summary>The buttons of the battle screen that start an action.</summary>
public enum ActiveSlotType
{
    NONE = 0,
    SKILL_1ST = 1,
    SKILL_2ND = 2,
    SKILL_3RD = 3,
    /// <summary>Dodge or defence.</summary>
    EVA_SKILL = 4,
    TAG_SKILL = 5,
    FATAL_SKILL = 6,
    TAG = 7,
    /// <summary>The possession spirit's turn.</summary>
    TAG_MONSTER = 8,
    BLITZ_ATTACK = 9,
    RAGE_MODE = 10,
    FOLLOWER_ATTACK = 11,
}
