/*
 * Holds the goals of play-count events as rows, each with a content type, the value that clears it
 * and a reward whose id goes with its reward type. ContentPlayEventTemplate only names the table
 * as eContentPlayEvent.
 */
namespace Rules.Tables;

/// <summary>A goal of an event that counts how often something is played.</summary>
public sealed class ContentPlayEventInfo : BaseStandardContext
{
    public uint m_uGroupID;
    public uint m_uNameStringTIDRef;
    public uint m_uInfoStringTIDRef;
    public string m_szIcon = "";
    public ContentPlayType m_eContentPlayType;
    public int m_iClearValue;
    public RewardType m_eRewardType;
    [By(nameof(m_eRewardType))] public uint m_uRewardTIDRef;
    public int m_iRewardValue;
}

public sealed class ContentPlayEventTemplate : BaseStandardTemplate<ContentPlayEventInfo>
{
    public override eTemplateType GetTemplateType() => eTemplateType.eContentPlayEvent;
}
