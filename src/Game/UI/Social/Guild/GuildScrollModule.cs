using Game.Model;
using Game.UI.Framework;
using Rules.Model;

namespace Game.UI.Social;

/// <summary>What a row of a guild's list shows.</summary>
public abstract record GuildScrollDataBase;

/// <summary>A guild that the hero could join.</summary>
public sealed record GuildInfoScrollDataBase(GuildData GuildInfo) : GuildScrollDataBase;

/// <summary>Somebody in the hero's guild.</summary>
/// <param name="IsWaiting">Not a member yet, but one who asks to be.</param>
public sealed record GuildMemberScrollDataBase(GuildMemberData GuildMemberinfo, bool IsWaiting) : GuildScrollDataBase;

/// <summary>The list of a guild tab: of guilds, or of members.</summary>
public sealed class GuildScrollModule : ListModule<GuildScrollDataBase>
{
    /// <summary>The greatest first.</summary>
    public static IEnumerable<GuildData> GuildJoinWaitingSort(IEnumerable<GuildData> guilds) =>
        guilds.OrderByDescending(guild => (guild.Level, guild.Exp))
            .ThenBy(guild => guild.GuildName, GameData.NameOrder);

    public void ShowGuilds(IEnumerable<GuildData> guilds, bool keepsPlace = false) =>
        Show([.. GuildJoinWaitingSort(guilds).Select(guild => new GuildInfoScrollDataBase(guild))], keepsPlace);

    public void ShowMembers(IEnumerable<GuildMemberData> members, bool areWaiting = false, bool keepsPlace = false) =>
        Show([.. members.Select(member => new GuildMemberScrollDataBase(member, areWaiting))], keepsPlace);
}
