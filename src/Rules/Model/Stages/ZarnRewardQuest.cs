using Rules.Tables;

namespace Rules.Model;

/// <summary>The rewards for clearing a Zarn stage first and for doing it often.</summary>
public sealed class ZarnRewardQuest(ZarnInfo row) : BaseNetData
{
    public readonly ZarnInfo ZarnContext = row;

    /// <summary>Times cleared since the last reward for repeating.</summary>
    public int currentValue;

    /// <summary>The stage was cleared.</summary>
    public bool isRepeatComplate;

    /// <summary>The reward for the first time was taken.</summary>
    public bool isFirstComplate;

    public uint zarnTemplateID => ZarnContext.m_uID;

    /// <summary>One of the two can be taken.</summary>
    public bool HasReward => (isRepeatComplate && !isFirstComplate) || currentValue >= ZarnContext.m_iRepeatNeedValue;
}
