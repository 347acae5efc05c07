/*
 * Numbers the material grades LV1 to LV6, with NONE at 0.
 */
namespace Rules.Tables;

public enum MaterialGrade
{
    NONE = 0,
    LV1 = 1,
    LV2 = 2,
    LV3 = 3,
    LV4 = 4,
    LV5 = 5,
    LV6 = 6,
}
