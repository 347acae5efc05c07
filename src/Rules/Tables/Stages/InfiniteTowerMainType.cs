/*
 * Tells which of the two towers a floor row belongs to.
 */
namespace Rules.Tables;

public enum InfiniteTowerMainType
{
    NONE = 0,
    INFINITE_TOWER_SILRUM = 1,
    INFINITE_TOWER_INFERNO = 2,
}
