namespace Rules.Tables;

/// <summary>What each member gets after a day on which so many have looked in.</summary>
public sealed class GuildAttendanceInfo : BaseStandardContext
{
    public int m_iHeadcount;
    public int m_iRewardGold;
    public int m_iRewardGuildCoin;
    public int m_iRewardGuildContribute;
}

public sealed class GuildAttendanceTemplate : BaseStandardTemplate<GuildAttendanceInfo>
{
    public override eTemplateType GetTemplateType() => eTemplateType.eGuildAttendance;
}
