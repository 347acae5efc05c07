namespace Rules.Tables;

/// <summary>A place on the board of errands, and what opens it.</summary>
public sealed class FollowerRequestListInfo : BaseStandardContext
{
    public int m_iExtendLevel;
    public int m_iExtendCash;
}

public sealed class FollowerRequestListTemplate : BaseStandardTemplate<FollowerRequestListInfo>
{
    public override eTemplateType GetTemplateType() => eTemplateType.eFollowerRequestList;
}
