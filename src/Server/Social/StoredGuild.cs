using OvrinCommon;
using OvrinProtocol;
using Rules.Model;
using Server.Deeds;
using Server.Web;

namespace Server.Social;

/// <summary>A guild, filed under its index. The record of each member names it too.</summary>
sealed class StoredGuild
{
    public sealed class Member
    {
        public long HeroIdx;
        public GuildPosition Position = GuildPosition.MEMBER;
        public bool IsMadeUp;

        /// <summary>What the member has contributed, this week and ever.</summary>
        public int Weekly, Accumulated;
    }

    /// <summary>Experience for each point that a made-up member contributes: about what donations bring.</summary>
    const int ExpOfContribution = 2;

    public long Index;
    public string Name = "", Introduce = "", Notice = "";
    public int Level = 1, Exp, Arms = 1;
    public bool IsFreeJoin;
    public List<Member> Members = [];

    /// <summary>Heroes who wait for the guild's answer.</summary>
    public List<long> Applicants = [];

    /// <summary>The day that the counts stand for.</summary>
    public int Day;

    /// <summary>How many looked in on that day.</summary>
    public int PresentToday;

    /// <summary>How many looked in on the day before.</summary>
    public int PresentYesterday;

    public int Vacant => GuildRules.MemberLimit(Level) - Members.Count;

    public Member Master => Members.Find(member => member.Position == GuildPosition.MASTER)!;

    public Member? MemberOf(long heroIdx) => Members.Find(member => member.HeroIdx == heroIdx);

    public static StoredGuild? Find(Call call, long index) => call.States.Find<StoredGuild>(index)?.Turned();

    public static IEnumerable<StoredGuild> All(Call call) =>
        call.States.All<StoredGuild>().Select(entry => entry.State.Turned());

    /// <summary>The hero's guild and its place there. Refuses the request if it has none, or one below that.</summary>
    public static (StoredGuild Guild, Member Self) Own(Call call, GuildPosition atLeast = GuildPosition.MEMBER)
    {
        if (Find(call, call.Hero.GuildIdx) is not { } guild || guild.MemberOf(call.Hero.HeroIdx) is not { } self)
            throw new Refusal(ErrorCode.DonotHaveGuild);
        Call.Require(self.Position <= atLeast,
            atLeast == GuildPosition.MASTER ? ErrorCode.NotGuildMaster : ErrorCode.NotGuildMasterOrSecondMaster);
        return (guild, self);
    }

    /// <summary>Adds experience. It counts within a level, and one gift raises that by one at most.</summary>
    /// <returns>Whether it has risen.</returns>
    public bool Grow(int exp)
    {
        var next = GuildRules.NextExp(Level);
        if (Level >= (int)GuildLimitType.GUILD_MAX_LEVEL || (Exp += exp) < next)
            return false;
        Level++;
        Exp -= next;
        return true;
    }

    /// <summary>Begins the day, if it is a new one. Made-up members come on most days, and give a little.</summary>
    StoredGuild Turned()
    {
        var today = Calendar.Day;
        if (today <= Day)
        {
            Day = today; // the clock may have been set back
            return this;
        }
        if (Calendar.WeekOf(today) > Calendar.WeekOf(Day))
            Members.ForEach(member => member.Weekly = 0);
        PresentYesterday = today == Day + 1 ? PresentToday : Comers(today - 1).Count;
        PresentToday = Comers(today).Count;
        foreach (var (place, member) in Comers(today).Index())
        {
            var gift = 5 * (1 + (today + place * 3) % 8);
            member.Weekly += gift;
            Grow(gift * ExpOfContribution);
        }
        Day = today;
        return this;

        List<Member> Comers(int day) =>
            [.. Members.Where((member, place) => member.IsMadeUp && (day + place) % 5 != 0)];
    }

    /// <summary>Takes a hero in. Its requests to other guilds end with that.</summary>
    public Member Admit(Call newcomer, GuildPosition position = GuildPosition.MEMBER)
    {
        var hero = newcomer.Hero;
        foreach (var guild in All(newcomer))
            guild.Applicants.Remove(hero.HeroIdx);
        Members.Add(new() { HeroIdx = hero.HeroIdx, Position = position, IsMadeUp = newcomer.Account.IsMadeUp });
        hero.GuildIdx = Index;
        Announce(MsgID.MsgGuildJoin, newcomer);
        return Members[^1];
    }

    /// <summary>Parts with a member. The guild ends with its last one.</summary>
    /// <param name="notice">Whether it has left or was sent away.</param>
    public void Release(Call member, MsgID notice)
    {
        Members.Remove(MemberOf(member.Hero.HeroIdx)!);
        member.Hero.GuildIdx = 0;
        Announce(notice, member);
        if (Members.Count == 0)
            member.States.Remove<StoredGuild>(Index);
    }

    /// <summary>Tells the guild's chat of a member.</summary>
    public void Announce(MsgID notice, Call about)
    {
        var hero = about.Hero;
        var news = new TCP_CH_GUILD_INTERACTION
        {
            GuildIdx = Index, AccountIdx = about.Account.Index, HeroIdx = hero.HeroIdx, NickName = hero.Nickname,
        };
        // There is no chat yet while the server starts.
        about.Afterwards(() => about.Server.Chat?.TellGuild(notice, news));
    }

    /// <summary>Describes the guild to a hero. Its notice is for members alone.</summary>
    public Guild Describe(Call call)
    {
        var (introduce, notice) = MadeUpGuilds.Board(call, this);
        return new()
        {
            GuildIdx = Index, GuildName = Name,
            MasterName = call.For(Master.HeroIdx)?.Hero.Nickname ?? "", Introduce = introduce,
            Notice = call.Hero.GuildIdx == Index ? notice : "",
            Level = Level, Exp = Exp, AttendanceCount = PresentYesterday,
            IsFreeJoin = IsFreeJoin, Arms = Arms, Vacant = Vacant,
        };
    }
}
