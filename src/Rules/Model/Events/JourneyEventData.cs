/*
 * Joins one journey table row, fixed at construction, with the progress held for it in mutable
 * fields. The getters read through to the row, so only the fields change.
 */
using Rules.Tables;

namespace Rules.Model;

/// <summary>One task of the journey, or the reward of a step of it.</summary>
public sealed class JourneyEventData(JourneyEventInfo row) : BaseNetData
{
    public readonly JourneyEventInfo JourneyEventContext = row;
    public long journeyIdx;
    public int currentValue;
    public int complete;

    /// <summary>The reward was taken.</summary>
    public bool rewarded;

    /// <summary>
    /// Row ids are unsigned and are cast to int here, so they must stay within int.MaxValue to keep
    /// their value.
    /// </summary>
    public int journeyId => (int)JourneyEventContext.m_uID;

    public int groupId => (int)JourneyEventContext.m_uGroupID;

    public JourneyType journeyType => JourneyEventContext.m_eJourneyType;

    public int nextJourneyId => (int)JourneyEventContext.m_uNextJourneyEventTIDRef;

    public int clearValue => JourneyEventContext.m_iClearValue;

    public AchieveType achieveType => JourneyEventContext.m_eAchieveType;

    public int journeyStep => JourneyEventContext.m_iJourneyStep;

    /// <summary>
    /// Builds a new RewardInfo from the row on each call, without looking at or setting rewarded.
    /// </summary>
    public RewardInfo GetRewardInfo() =>
        new(JourneyEventContext.m_eRewardType, JourneyEventContext.m_uRewardTIDRef, JourneyEventContext.m_iRewardValue);
}
