namespace Rules.Tables;

/// <summary>One of the raids that a group is drawn from.</summary>
public sealed class RaidRandomInfo : BaseStandardContext
{
    public uint m_uGroupID;
    public int m_iChance;
    public uint m_uRaidTIDRef;
}

public sealed class RaidRandomTemplate : BaseStandardTemplate<RaidRandomInfo>
{
    public override eTemplateType GetTemplateType() => eTemplateType.eRaidRandom;
}
