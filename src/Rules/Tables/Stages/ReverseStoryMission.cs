/*
 * Goals of ReverseStoryMissionInfo, which keeps the number beside them in m_iMissionValue.
 */
namespace Rules.Tables;

public enum ReverseStoryMission
{
    NONE = 0,
    CHAPTER_CLEAR = 1,
    STAGE_CLEAR = 2,
}
