/*
 * Tells normal stages of the reverse story from hidden ones.
 */
namespace Rules.Tables;

public enum ReverseStoryStageType
{
    NONE = 0,
    REVERSE_NORMAL = 1,
    REVERSE_HIDDEN = 2,
}
