/*
 * Lists the roles that PossessionInfo.m_ePossessionType can name.
 */
namespace Rules.Tables;

public enum PossessionType
{
    NONE = 0,
    ATTACK = 1,
    DEFENCE = 2,
    SUPPORT = 3,
}
