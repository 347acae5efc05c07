using Rules.Tables;

namespace Rules.Model;

/// <summary>The fixed limits of guilds. Several have the same number.</summary>
public enum GuildLimitType
{
    NONE = 0,
    GUILD_BUTTON_OPEN_STAGE = 15,
    GUILD_BUTTON_OPEN_LEVEL = 10,
    GUILD_APPLY_LIMIT = 10,
    GUILD_BUTTON_CLICK_TIME_LIMIT = 2,
    GUILD_NAME_LENGTH_MIN = 2,
    GUILD_NAME_LENGTH_MAX = 8,
    GUILD_BOARD_NOTICE_TEXT_LIMIT = 100,
    GUILD_BOARD_INTRO_TEXT_LIMIT = 60,
    GUILD_SUBMASTER_HEADCOUNT = 5,
    GUILD_MAX_LEVEL = 20,
    GUILD_EXP_ZARN_RATE = 1000,
    GUILD_EXP_RAID_RATE = 1000,
}

/// <summary>What screens and server both hold true of guilds.</summary>
public static class GuildRules
{
    /// <summary>Gold, to found one.</summary>
    public const int Price = 30_000;

    /// <summary>What a hero has to reach before guilds open: the stage, then the level; NONE when they have.</summary>
    public static GuildLimitType Awaits(int stages, int level)
    {
        if (stages < (int)GuildLimitType.GUILD_BUTTON_OPEN_STAGE)
            return GuildLimitType.GUILD_BUTTON_OPEN_STAGE;
        return level < (int)GuildLimitType.GUILD_BUTTON_OPEN_LEVEL ? GuildLimitType.GUILD_BUTTON_OPEN_LEVEL : GuildLimitType.NONE;
    }

    public static int MemberLimit(int level) =>
        VezTemplateManager.GuildLevel.FindContext((uint)level)?.m_iMemberLimit ?? 0;

    public static int NextExp(int level) => VezTemplateManager.GuildLevel.FindContext((uint)level)?.m_iNextExp ?? 0;

    /// <summary>What each member gets for a day on which so many came; none if they were too few.</summary>
    public static GuildAttendanceInfo? AttendanceReward(int present) =>
        VezTemplateManager.GuildAttendance.Collection.Values
            .Where(tier => tier.m_iHeadcount <= present)
            .MaxBy(tier => tier.m_iHeadcount);

    public static bool MayBear(GuildMarkInfo mark, int level) =>
        mark.m_bisGuildMark && level >= mark.m_iOpenGuildLevelTIDRef;
}
