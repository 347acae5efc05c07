/*
 * Lists the world boss kinds that WorldBossInfo.m_eWorldBossType can name.
 */
namespace Rules.Tables;

public enum WorldBossType
{
    NONE = 0,
    ERENOS_LIGHT = 1,
    ERENOS_DARKNESS = 2,
}
