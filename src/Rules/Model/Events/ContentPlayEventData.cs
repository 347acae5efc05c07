using Rules.Tables;

namespace Rules.Model;

/// <summary>Counts how often a kind of content was played, for a reward.</summary>
public sealed class ContentPlayEventData(ContentPlayEventInfo row) : BaseNetData
{
    public readonly ContentPlayEventInfo PlayEventContext = row;
    public int currentValue;

    /// <summary>Seconds until the count begins anew, as received.</summary>
    public double resetDateSec;

    /// <summary>The reward was taken.</summary>
    public bool rewarded;

    public uint templateID => PlayEventContext.m_uID;

    public uint templateGroupID => PlayEventContext.m_uGroupID;

    public ContentPlayType contentPlayType => PlayEventContext.m_eContentPlayType;

    public RewardInfo GetRewardInfo() =>
        new(PlayEventContext.m_eRewardType, PlayEventContext.m_uRewardTIDRef, PlayEventContext.m_iRewardValue);
}
