/*
 * Sorts gear for the codex, through ItemEquipInfo.m_eCodexType; 0 means none.
 */
namespace Rules.Tables;

public enum CodexType
{
    NONE = 0,
    NORMAL = 1,
    SET = 2,
    UNIQUE = 3,
    COSTUME = 4,
}
