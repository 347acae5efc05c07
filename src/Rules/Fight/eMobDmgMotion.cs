namespace Rules.Fight;

/// <summary>What a blow can do to a monster's body, beside the damage.</summary>
public enum eMobDmgMotion
{
    eDmgMotionNone = 0,
    eDmgMotionAll = 1,

    /// <summary>It flinches and is pushed back, and never falls.</summary>
    eDmgMotionBack = 2,

    /// <summary>It only falls.</summary>
    eDmgMotionDown = 3,

    /// <summary>Everything but a flinch.</summary>
    eDmgMotionAllExceptNor = 4,
}
