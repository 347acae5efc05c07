/*
 * Covers a hero's way into and out of guilds: recommendations, search, founding, settings,
 * requests to join, leaving and breaking up. Create and Join first go through RequireFree, then
 * end in StoredGuild.Admit, or leave the hero among a guild's Applicants until a master answers.
 * Leave and Break go through Part, which releases the member and starts the waiting time that
 * RequireFree checks. Waiting requests are stored only in the guilds, so Awaited and TakeBack
 * search through all of them.
 */
using OvrinCommon;
using OvrinProtocol;
using Rules.Model;
using Rules.Social;
using Rules.Tables;
using Server.Deeds;
using Server.Web;

namespace Server.Social;

/// <summary>Finding, founding, joining and leaving a guild.</summary>
[Family]
static class Guilds
{
    const int MostRecommended = 20, MostApplicants = 30;

    /// <summary>Lists guilds with room, those of people first.</summary>
    public static RecommendGuildResponse Recommend(Call call, RecommendGuildRequest request)
    {
        Call.Require(call.Hero.GuildIdx == 0, ErrorCode.AlreadyJoinedGuild);
        MadeUpGuilds.MakeRoom(call);
        var open = StoredGuild.All(call)
            .Where(guild => guild.Vacant > 0)
            .OrderBy(guild => guild.Master.IsMadeUp)
            .ThenByDescending(guild => guild.Index);
        return new()
        {
            RecommendedGuild = { open.Take(MostRecommended).Select(guild => guild.Describe(call)) },
            JoinWaitingGuild = { Awaited(call) },
        };
    }

    public static SearchGuildResponse Search(Call call, SearchGuildRequest request) =>
        Named(call, request.GuildName) is { } guild
            ? new() { ResultGuild = guild.Describe(call) }
            : throw new Refusal(ErrorCode.CannotFindGuild);

    /// <summary>
    /// Matches the whole name but ignores case. Create uses it as well, so a name that differs from
    /// an existing one only in case is a duplicate.
    /// </summary>
    static StoredGuild? Named(Call call, string name) =>
        StoredGuild.All(call).FirstOrDefault(guild => guild.Name.Equals(name, StringComparison.OrdinalIgnoreCase));

    static List<Guild> Awaited(Call call) =>
        [.. StoredGuild.All(call)
            .Where(guild => guild.Applicants.Contains(call.Hero.HeroIdx))
            .Select(guild => guild.Describe(call))];

    public static CreateGuildResponse Create(Call call, CreateGuildRequest request)
    {
        // The hero and the name are checked before the price is paid.
        RequireFree(call);
        Call.Require(GameSession.IsGuildName(request.GuildName), ErrorCode.OutOfRangeGuildName);
        var banned = BannedWords.CheckMethodType2(BannedWords.WordsOf(BannedWordDbType.Nickname), request.GuildName);
        Call.Require(banned == "", ErrorCode.InvalidNickName);
        Call.Require(Named(call, request.GuildName) == null, ErrorCode.DuplicatedGuildName);
        Wallet.Pay(call, MoneyType.GOLD, GuildRules.Price);
        var guild = new StoredGuild
        {
            Index = call.NextIndex(), Name = request.GuildName, IsFreeJoin = request.IsFreeJoin, Day = Calendar.Day,
        };
        guild.Introduce = Posted(request.Introduce, GuildLimitType.GUILD_BOARD_INTRO_TEXT_LIMIT);
        // The guild has to exist by now, because which arms are allowed depends on its level.
        guild.Arms = Bearable(request.Arms, guild);
        // The founder must be admitted before the reply is built, since GuildDays.Describe looks
        // up the guild and the member through StoredGuild.Own.
        call.States.Put(guild.Index, guild).Admit(call, GuildPosition.MASTER);
        MadeUpGuilds.Notice(call, guild);
        return call.Tell(new CreateGuildResponse
        {
            RemainGold = call.Hero.Gold, MyGuildInfo = GuildDays.Describe(call),
        });
    }

    /// <summary>A second master writes on the board; what else its request says doesn't count.</summary>
    public static ModifyGuildSettingResponse Modify(Call call, ModifyGuildSettingRequest request)
    {
        var (guild, self) = StoredGuild.Own(call, GuildPosition.SECOND_MASTER);
        guild.Introduce = Posted(request.Introduce, GuildLimitType.GUILD_BOARD_INTRO_TEXT_LIMIT);
        guild.Notice = Posted(request.Notice, GuildLimitType.GUILD_BOARD_NOTICE_TEXT_LIMIT);
        // For a second master the join setting and the arms are passed over without an error, and
        // the board is still saved.
        if (self.Position == GuildPosition.MASTER)
        {
            guild.IsFreeJoin = request.IsFreeJoin;
            guild.Arms = Bearable(request.Arms, guild);
        }
        return new() { MyGuildInfo = GuildDays.Describe(call) };
    }

    /// <summary>Words for the board, with stars for those that are banned.</summary>
    static string Posted(string text, GuildLimitType limit)
    {
        // Counts whole Unicode characters, not UTF-16 units: an emoji that takes two units in
        // text.Length counts as one. The length is checked before banned words are replaced.
        Call.Require(text.EnumerateRunes().Count() <= (int)limit, ErrorCode.CannotUseGuildContents);
        return BannedWords.FilterMethodType4(BannedWords.WordsOf(BannedWordDbType.Normal), text);
    }

    /// <summary>
    /// Returns the arms unchanged if the guild may bear them. An unknown mark and one above the
    /// guild's level give the same error.
    /// </summary>
    static int Bearable(int arms, StoredGuild guild) =>
        Tables.GuildMark.FindContext((uint)arms) is { } mark && GuildRules.MayBear(mark, guild.Level)
            ? arms : throw new Refusal(ErrorCode.NotEnoughGuildLevelForChangeArms);

    static void RequireFree(Call call)
    {
        Call.Require(call.Hero.GuildIdx == 0, ErrorCode.AlreadyJoinedGuild);
        var awaited = GuildRules.Awaits(call.Hero.ScenarioState.Count, call.Hero.Level);
        // Made-up players needn't meet the demands on progress and level, but the other two checks
        // hold for them too.
        Call.Require(call.Account.IsMadeUp || awaited == GuildLimitType.NONE, ErrorCode.CannotUseGuildContents);
        // 0 means the hero never left a guild. SecondsSinceLeaving is at least 1 after a
        // departure, so somebody who left this very second isn't mistaken for that. The wait is
        // over only when more than PenaltySeconds have passed.
        Call.Require(call.State<GuildDays>().SecondsSinceLeaving is 0 or > HeroData.PenaltySeconds,
            ErrorCode.GuildJoinPenaltyRemain);
    }

    // ---- Coming

    /// <summary>Asks a guild to take the hero in. One that has filled up or ended meanwhile declines.</summary>
    public static JoinGuildResponse Join(Call call, JoinGuildRequest request)
    {
        RequireFree(call);
        // A guild that is gone and one without room both give Decline as a normal reply, along
        // with the requests still waiting.
        var result = StoredGuild.Find(call, request.GuildIdx) is { Vacant: > 0 } guild
            ? Knock(call, guild)
            : GUILD_JOIN_STATUS.Decline;
        return new() { GuildIdx = request.GuildIdx, JoinResult = result, JoinWaitingGuild = { Awaited(call) } };
    }

    static GUILD_JOIN_STATUS Knock(Call call, StoredGuild guild)
    {
        if (guild.IsFreeJoin)
        {
            guild.Admit(call);
            return GUILD_JOIN_STATUS.Success;
        }
        // Asking again adds no second entry. This comes before the limit, so a hero with all its
        // requests in use still hears Waiting from a guild it has asked.
        if (guild.Applicants.Contains(call.Hero.HeroIdx))
            return GUILD_JOIN_STATUS.Waiting;
        if (Awaited(call).Count >= (int)GuildLimitType.GUILD_APPLY_LIMIT)
            return GUILD_JOIN_STATUS.Decline;
        // A full waiting list is an error, unlike the hero's own limit above, which gives Decline.
        Call.Require(guild.Applicants.Count < MostApplicants, ErrorCode.JoinWaitingListFull);
        guild.Applicants.Add(call.Hero.HeroIdx);
        MadeUpGuilds.Consider(call, guild);
        return GUILD_JOIN_STATUS.Waiting;
    }

    /// <summary>Takes a request to a guild back. What has been granted meanwhile stays.</summary>
    public static CancelJoinGuildResponse CancelJoin(Call call, CancelJoinGuildRequest request)
    {
        Call.Require(call.Hero.GuildIdx == 0, ErrorCode.AlreadyJoinedGuild);
        TakeBack(call, request.GuildIdx);
        return new() { JoinWaitingGuild = { Awaited(call) } };
    }

    /// <param name="index">0 for all.</param>
    static void TakeBack(Call call, long index)
    {
        // Removing a hero who isn't on the list does nothing, so the index needs no check.
        foreach (var guild in StoredGuild.All(call).Where(guild => index == 0 || guild.Index == index))
            guild.Applicants.Remove(call.Hero.HeroIdx);
    }

    // ---- Going

    public static LeaveGuildResponse Leave(Call call, LeaveGuildRequest request)
    {
        var (guild, self) = StoredGuild.Own(call);
        // A master has to hand the guild over through GuildMembers.Assign first, or be its last
        // member and break it up.
        Call.Require(self.Position != GuildPosition.MASTER, ErrorCode.DoNotLeaveGuildMaster);
        Part(call, guild);
        return new();
    }

    public static BreakGuildResponse Break(Call call, BreakGuildRequest request)
    {
        var (guild, _) = StoredGuild.Own(call, GuildPosition.MASTER);
        // The caller is a member, so a count of 1 means that only the master is left.
        Call.Require(guild.Members.Count == 1, ErrorCode.CanNotBreakRemainMember);
        Part(call, guild);
        return new();
    }

    /// <summary>
    /// Only leaving by one's own choice comes through here and sets LeftAt. RequireFree then keeps
    /// the hero from joining or founding a guild until the penalty is over.
    /// </summary>
    static void Part(Call call, StoredGuild guild)
    {
        guild.Release(call, MsgID.MsgGuildLeave);
        call.State<GuildDays>().LeftAt = Calendar.UnixSeconds;
    }

    /// <summary>The guild of a master who leaves the game goes to the next in rank.</summary>
    [At(Moment.Leaving)]
    static void LeaveGame(Call call)
    {
        // Clears the requests in every guild, also when the hero has no guild, so that no list of
        // applicants names a hero who is gone.
        TakeBack(call, 0);
        if (StoredGuild.Find(call, call.Hero.GuildIdx) is not { } guild)
            return;
        guild.Release(call, MsgID.MsgGuildLeave);
        // Runs after Release, so the one leaving can't be chosen. The lowest rank value wins, then
        // people before made-up players, which needs MASTER to be the lowest in the enum. If a
        // plain member left, the master is found and just keeps his rank. With nobody left, MinBy
        // gives null and nothing is set.
        guild.Members.MinBy(member => (member.Position, member.IsMadeUp))?.Position = GuildPosition.MASTER;
    }
}
