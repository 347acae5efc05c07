namespace Game.Stage;

/// <summary>What kind of stage a layout is, by its name.</summary>
public enum eStageType
{
    eNormal,
    eRandomMap,
    eRandomGroup,
    eGuard,
    eDefence,
    eOffence,
    eTrace,
    eKill,
    eZarn,
    ePvP,
    eArenaPVP,
}
