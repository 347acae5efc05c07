/*
 * Names whom a condition is meant for, from players to bosses.
 */
namespace Rules.Tables;

public enum TargetType
{
    NONE = 0,
    ALL = 1,
    PLAYER = 2,
    NORMAL = 3,
    ELITE = 4,
    CHAMPION = 5,
    BOSS = 6,
    RAID = 7,
    BROKEN = 8,
    SPECIAL = 9,
    NECS = 10,
}
