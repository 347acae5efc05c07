namespace Rules.Fight;

/// <summary>How a monster goes about its target. Numbers that aren't named here rush.</summary>
public enum eMonsterAI
{
    /// <summary>Circles at a distance, and comes in when its attack is due.</summary>
    eAI_Loiter = 1,

    eAI_Rush,
    eAI_Rush_Npc,

    /// <summary>Follows its path, and cowers while any monster fights.</summary>
    eAI_Fear_Npc,

    eAI_Flee,
}
