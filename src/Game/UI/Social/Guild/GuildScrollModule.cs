using Game.Model;
using Game.UI.Framework;
using Rules.Model;

namespace Game.UI.Social;

public abstract record GuildScrollDataBase;

public sealed record GuildInfoScrollDataBase(GuildData GuildInfo) : GuildScrollDataBase;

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
