using OvrinProtocol;
using Rules.Model;
using Server.Deeds;
using Server.MadeUp;
using Server.Web;

namespace Server.Social;

/// <summary>
/// The guilds of made-up players, and what those players are about to do in any guild. Content lists the guilds.
/// </summary>
sealed class MadeUpGuilds
{
    const string File = "Guilds";
    const int SecondsToAnswer = 60, SecondsToNotice = 20, Knockers = 3;

    sealed record Listed(string Name, int Members, int Level, int Arms, bool IsFreeJoin, Words Introduce, Words Notice);

    sealed record Words(string English, string Korean);

    /// <param name="Due">Seconds since 1970.</param>
    /// <param name="Applicant">Whom a made-up master lets in; 0 when a made-up player knocks.</param>
    public sealed record Intent(long Due, long Guild, long Applicant);

    static List<Listed>? all;

    static List<Listed> All => all ??= JsonContent.Read<List<Listed>>(File);

    [ContentRule]
    static void CanBeFounded(ContentReport report)
    {
        foreach (var guild in All)
            if (!GameSession.IsGuildName(guild.Name)
                || guild.Members < 1
                || guild.Level < 1
                || !Tables.GuildMark.IsEmpty() && !Tables.GuildMark.Contains((uint)guild.Arms))
                report.Add(new Place(File + ".json", 1),
                    $"{guild.Name} needs a guild's name, members, a level and an emblem that there are");
    }

    public bool AreFounded;
    public List<Intent> Intents = [];

    [At(Moment.Start)]
    static void Found(Call call)
    {
        if (call.States.Of<MadeUpGuilds>() is not { AreFounded: false } state)
            return;
        state.AreFounded = true;
        var free = new Queue<Call>(Unguilded(call).OrderByDescending(player => player.Hero.Level));
        var guilds = All.Take(free.Count).Select(listed =>
        {
            var guild = new StoredGuild
            {
                Index = call.NextIndex(), Name = listed.Name, Level = listed.Level,
                Exp = GuildRules.NextExp(listed.Level) / 3, Arms = listed.Arms,
                IsFreeJoin = listed.IsFreeJoin,
            };
            return (Guild: call.States.Put(guild.Index, guild), listed.Members);
        }).ToList();
        // They are dealt like cards, so that each guild has strong and weak ones.
        for (var round = 0; guilds.Exists(entry => entry.Members > round); round++)
            foreach (var (guild, _) in guilds.Where(entry => entry.Members > round))
                if (free.TryDequeue(out var player))
                {
                    guild.Members.Add(new()
                    {
                        HeroIdx = player.Hero.HeroIdx, Position = (GuildPosition)Math.Min(round, 2), IsMadeUp = true,
                    });
                    player.Hero.GuildIdx = guild.Index;
                }
    }

    /// <summary>
    /// What stands on a guild's board: what people wrote, or for a made-up guild
    /// what content says, in the language of this machine's games.
    /// </summary>
    public static (string Introduce, string Notice) Board(Call call, StoredGuild guild)
    {
        if (!guild.Master.IsMadeUp || All.Find(listed => listed.Name == guild.Name) is not { } listed)
            return (guild.Introduce, guild.Notice);
        return call.Server.Chat?.SmallTalk is { ReadsKorean: true }
            ? (listed.Introduce.Korean, listed.Notice.Korean) : (listed.Introduce.English, listed.Notice.English);
    }

    static IEnumerable<Call> Unguilded(Call call) => MadeUpPlayers.All(call).Where(player => player.Hero.GuildIdx == 0);

    /// <summary>Has a few made-up players hear of a new guild, one after the other.</summary>
    public static void Notice(Call call, StoredGuild guild)
    {
        var intents = call.States.Of<MadeUpGuilds>().Intents;
        for (var turn = 1; turn <= Knockers; turn++)
            intents.Add(new(Calendar.UnixSeconds + turn * SecondsToNotice, guild.Index, 0));
    }

    /// <summary>
    /// A made-up master says yes to everybody, after a while; once to who asks, takes it back and asks again.
    /// </summary>
    public static void Consider(Call applicant, StoredGuild guild)
    {
        var intents = applicant.States.Of<MadeUpGuilds>().Intents;
        var hero = applicant.Hero.HeroIdx;
        if (!intents.Exists(intent => (intent.Guild, intent.Applicant) == (guild.Index, hero)))
            intents.Add(new(Calendar.UnixSeconds + SecondsToAnswer, guild.Index, hero));
    }

    /// <summary>
    /// Full guilds of made-up players part with those who have given nothing and haven't looked in for a day.
    /// </summary>
    public static void MakeRoom(Call call)
    {
        var aDayAgo = Presence.Utc(Calendar.Now.AddDays(-1));
        foreach (var guild in StoredGuild.All(call).Where(guild => guild.Vacant <= 0 && guild.Master.IsMadeUp))
        {
            var idlers = guild.Members.FindAll(member => member is { IsMadeUp: false, Accumulated: 0 });
            foreach (var idler in call.ForEach(idlers.Select(member => member.HeroIdx)))
                if (Presence.LastVisitUtc(idler) < aDayAgo)
                    guild.Release(idler, MsgID.MsgGuildMemberExpelled);
        }
    }

    /// <summary>
    /// Does what is due, each in a transaction of its own: what is refused is given up, and holds up nobody.
    /// </summary>
    public static void Act(GameServer server)
    {
        while (server.Act<Intent?>(TakeDue) is { } intent)
            try
            {
                server.Act(call => Do(call, intent));
            }
            catch (Refusal)
            {
                // The guild has changed meanwhile.
            }
    }

    static Intent? TakeDue(Call call)
    {
        var intents = call.States.Of<MadeUpGuilds>().Intents;
        var now = Calendar.UnixSeconds;
        // The clock may have been set back.
        var due = intents.Find(intent => intent.Due <= now || intent.Due > now + SecondsToAnswer);
        if (due != null)
            intents.Remove(due);
        return due;
    }

    static void Do(Call call, Intent intent)
    {
        if (StoredGuild.Find(call, intent.Guild) is not { Vacant: > 0 } guild)
            return;
        if (intent.Applicant != 0 && guild.Master.IsMadeUp && guild.Applicants.Contains(intent.Applicant))
        {
            var yes = new ManagementJoinWaitingUserRequest { IsAccept = true, TargetHeroIdx = intent.Applicant };
            GuildMembers.Answer(call.For(guild.Master.HeroIdx)!, yes);
        }
        if (intent.Applicant == 0 && !guild.Master.IsMadeUp
            && Unguilded(call).FirstOrDefault(player => !guild.Applicants.Contains(player.Hero.HeroIdx)) is { } knocker)
            Guilds.Join(knocker, new() { GuildIdx = guild.Index });
    }
}
