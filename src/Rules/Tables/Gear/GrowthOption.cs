/*
 * Says what an ItemCoreOptionInfo row changes, damage or cooltime, and which way.
 */
namespace Rules.Tables;

public enum GrowthOption
{
    NONE = 0,
    DMG_UP_PER = 1,
    COOLTIME_DOWN_PER = 2,
    DMG_DOWN_PER = 3,
    COOLTIME_UP_PER = 4,
}
