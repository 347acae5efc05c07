using Engine.Graphics;
using Rules.Model;

namespace Game.UI.Social;

/// <summary>
/// The hero's guild as its screens need it. A screen may stay open after the hero was sent away: all is empty then.
/// </summary>
static class OwnGuild
{
    static readonly JoinGuildData none =
        new(new() { GuildPosition = (int)GuildPosition.MEMBER, GuildInfo = new() { Level = 1 } });

    public static JoinGuildData Standing => MyHero.HeroJoinGuildData ?? none;

    public static GuildData Guild => Standing.GuildData;

    public static GuildPosition Position => Standing.GuildPositionType;

    public static Sprite? MarkOf(int arms) =>
        Tables.GuildMark.FindContext((uint)Math.Max(1, arms)) is { } row
            ? Content.Load<Sprite>(row.m_szGuildMarkResource)
            : null;

    /// <summary>Asks for other settings; those that aren't given stay.</summary>
    public static void Modify(
        string? introduce = null, string? notice = null, bool? isFreeJoin = null, int? arms = null) =>
        Web?.ReadGuildAndThen(() => Web?.ReqModifyGuildSetting(introduce ?? Guild.Introduce, notice ?? Guild.Noice,
            isFreeJoin ?? Guild.IsFreeJoin, arms ?? Guild.Arms));
}
