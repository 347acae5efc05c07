namespace Rules.Tables;

/// <summary>Contents that load effects before they begin.</summary>
public enum ePreLoadContentsType
{
    NONE = 0,
    BATTLE = 1,
    LOBBY = 2,
    SCENARIO = 3,
    ZARN = 4,
    RAID = 5,
    DAILY = 6,
    ARENA = 7,
    PVP = 8,
    TUTORIAL = 9,
    WORLDBOSS = 10,
    INFINITE_TOWER = 11,
    REVERSE_STORY = 12,
}
