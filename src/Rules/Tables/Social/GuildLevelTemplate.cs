/*
 * Holds guild levels with their experience and member limit, and binds them to eGuildLevel.
 */
namespace Rules.Tables;

/// <summary>A level of guilds.</summary>
public sealed class GuildLevelInfo : BaseStandardContext
{
    public int m_iGuildLevel;
    public int m_iNextExp;
    public int m_iMemberLimit;
}

public sealed class GuildLevelTemplate : BaseStandardTemplate<GuildLevelInfo>
{
    public override eTemplateType GetTemplateType() => eTemplateType.eGuildLevel;
}
