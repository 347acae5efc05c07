/*
 * Lists the members of a guild and lets its masters answer applicants, change ranks and expel.
 * Each method gets the guild and the caller's own record from StoredGuild.Own, which is also given
 * the rank that a decision needs. Another finds the member a master decides about, and Describe
 * joins a member's record with the hero behind it for the replies. Changes go to the shared
 * StoredGuild, through Admit and Release when somebody comes or goes.
 */
using System.Globalization;
using OvrinCommon;
using OvrinProtocol;
using Rules.Model;
using Server.Web;

namespace Server.Social;

/// <summary>The members of a guild, and what its masters decide about them.</summary>
[Family]
static class GuildMembers
{
    public static GetMyGuildInfoResponse TellOwn(Call call, GetMyGuildInfoRequest request)
    {
        // Members with equal weekly contribution keep their order in the guild's list, as the sort
        // is stable.
        var ranking = StoredGuild.Own(call).Guild.Members.OrderByDescending(member => member.Weekly);
        return new()
        {
            MyGuildInfo = GuildDays.Describe(call), ContributionRanker = { DescribeAll(call, ranking, false) },
        };
    }

    /// <summary>Lists the members. Who waits to come in is told only to those who may answer.</summary>
    public static GetGuildMemeberResponse List(Call call, GetGuildMemberRequest request)
    {
        var (guild, self) = StoredGuild.Own(call);
        // Applicants are only indexes, so each is wrapped in a temporary record for DescribeAll.
        // It isn't stored, and its contribution is 0.
        var waiting = self.Position == GuildPosition.MEMBER
            ? []
            : guild.Applicants.Select(index => new StoredGuild.Member { HeroIdx = index });
        return new()
        {
            GuildMember = { DescribeAll(call, guild.Members, request.NeedWarPoint) },
            JoinWaitingUser = { DescribeAll(call, waiting, false) },
        };
    }

    public static ManagementJoinWaitingUserResponse Answer(Call call, ManagementJoinWaitingUserRequest request)
    {
        var (guild, _) = StoredGuild.Own(call, GuildPosition.SECOND_MASTER);
        if (!request.IsAccept)
        {
            // A target of 0 rejects everybody who waits. An index that isn't among them removes
            // nothing, and the reply is the same.
            guild.Applicants.RemoveAll(index => request.TargetHeroIdx == 0 || index == request.TargetHeroIdx);
            return new() { RejectHeroIdx = request.TargetHeroIdx };
        }
        // The applicant may have taken the request back since the list was shown.
        Call.Require(guild.Applicants.Contains(request.TargetHeroIdx), ErrorCode.AlreadyJoinGuildOrDontFindHero);
        Call.Require(guild.Vacant > 0, ErrorCode.GuildMemberFull);
        // Null isn't expected here: a hero who leaves the game is taken off the applicants by
        // Guilds.LeaveGame.
        var newcomer = call.For(request.TargetHeroIdx)!;
        return new() { IsAccept = true, AcceptMemberInfo = Describe(newcomer, guild.Admit(newcomer), false) };
    }

    /// <summary>Gives a member another rank. A master who hands the guild over is a plain member afterwards.</summary>
    public static GuildPositionAssignmentResponse Assign(Call call, GuildPositionAssignmentRequest request)
    {
        var (guild, self) = StoredGuild.Own(call, GuildPosition.MASTER);
        var member = Another(guild, self, request.TargetHeroIdx);
        var position = (GuildPosition)request.Position;
        // Casting a number to an enum succeeds for any value, so an unknown rank has to be caught
        // here.
        Call.Require(Enum.IsDefined(position), ErrorCode.CannotUseGuildContents);
        var reply = new GuildPositionAssignmentResponse
        {
            ChangedHeroIdx = member.HeroIdx, Position = request.Position,
        };
        // Returns before the limit is checked and before anything is announced, so naming a second
        // master again succeeds even when all such places are filled.
        if (position == member.Position)
            return reply;

        var seconds = guild.Members.Count(other => other.Position == GuildPosition.SECOND_MASTER);
        // The member isn't a second master at this point, so the count covers the others only, and
        // it must be below the limit to leave a place.
        Call.Require(position != GuildPosition.SECOND_MASTER || seconds < (int)GuildLimitType.GUILD_SUBMASTER_HEADCOUNT,
            ErrorCode.SubMasterCountMax);
        // Keeps the guild at one master: the old one steps down just before the new one is set.
        if (position == GuildPosition.MASTER)
            self.Position = GuildPosition.MEMBER;
        member.Position = position;
        guild.Announce(position switch
        {
            GuildPosition.MASTER => MsgID.MsgGuildMasterAppointment,
            GuildPosition.SECOND_MASTER => MsgID.MsgGuildSubMasterAppointment,
            _ => MsgID.MsgGuildSubMasterDismissed,
        }, call.For(member.HeroIdx)!);
        return reply;
    }

    /// <summary>Sends a member away. He may join another guild at once.</summary>
    public static KickGuildMemberResponse Kick(Call call, KickGuildMemberRequest request)
    {
        var (guild, self) = StoredGuild.Own(call, GuildPosition.MASTER);
        // Calls Release directly and not Guilds.Part, so LeftAt isn't set and no waiting time
        // begins.
        guild.Release(call.For(Another(guild, self, request.TargetHeroIdx).HeroIdx)!, MsgID.MsgGuildMemberExpelled);
        return new() { KickHeroIdx = request.TargetHeroIdx };
    }

    /// <summary>
    /// Refuses the master himself as well as strangers. Otherwise he could demote or expel himself
    /// and leave the guild without a master.
    /// </summary>
    static StoredGuild.Member Another(StoredGuild guild, StoredGuild.Member self, long heroIdx) =>
        guild.MemberOf(heroIdx) is { } member && member != self
            ? member
            : throw new Refusal(ErrorCode.AlreadyJoinGuildOrDontFindHero);

    /// <summary>
    /// Counts on each index leading to a hero, which holds as Guilds.LeaveGame releases a member
    /// who leaves the game.
    /// </summary>
    static List<GuildMemberInfo> DescribeAll(Call call, IEnumerable<StoredGuild.Member> members, bool withWarPoint) =>
        [.. members.Select(member => Describe(call.For(member.HeroIdx)!, member, withWarPoint))];

    /// <summary>
    /// Account, level and presence come from the hero, rank and contribution from the member's
    /// record. The invariant culture keeps the date's form the same whatever the server's settings.
    /// </summary>
    static GuildMemberInfo Describe(Call other, StoredGuild.Member member, bool withWarPoint) => new()
    {
        AccountIdx = other.Account.Index, HeroIdx = member.HeroIdx,
        HeroDbIdx = OtherHeroes.Database, HeroId = other.Hero.HeroId,
        Nickname = other.Hero.Nickname, Level = other.Hero.Level, MasterLevel = other.User.MasterLevel,
        GuildPosition = (int)member.Position, WeeklyContribution = member.Weekly, IsLogin = Presence.IsHere(other),
        LastLoginDateTime = Presence.LastVisitUtc(other).ToString("yyyy-MM-dd HH:mm:ss", CultureInfo.InvariantCulture),
        WarPoint = withWarPoint ? OtherHeroes.WarPointOf(other) : 0, CountryCode = OtherHeroes.CountryOf(other),
    };
}
