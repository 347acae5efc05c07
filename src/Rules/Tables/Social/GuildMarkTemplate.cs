/*
 * Holds guild emblems by group, with the guild level that opens them, and binds them to
 * eGuildMark.
 */
namespace Rules.Tables;

/// <summary>An emblem for guilds.</summary>
public sealed class GuildMarkInfo : BaseStandardContext
{
    public uint m_uGroupID;
    public int m_iOpenGuildLevelTIDRef;
    public bool m_bisGuildMark;
    public string m_szGuildMarkResource = "";
}

public sealed class GuildMarkTemplate : BaseStandardTemplate<GuildMarkInfo>
{
    public override eTemplateType GetTemplateType() => eTemplateType.eGuildMark;
}
