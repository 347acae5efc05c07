/*
 * Tells the chain, step reward and final reward entries of a journey apart.
 */
namespace Rules.Tables;

public enum JourneyType
{
    NONE = 0,
    CHAIN = 1,
    STEP_REWARD = 2,
    FINAL_REWARD = 3,
}
