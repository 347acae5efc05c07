using OvrinCommon;
using Rules.Model;
using Rules.Tables;
using Server.Arena;
using Server.Deeds;
using Server.Login;
using Server.Social;
using Server.Web;

namespace Server.MadeUp;

/// <summary>A line of content's Players.json, and what the store remembers of it under its hero.</summary>
/// <param name="Level">Beyond the last one, it goes on in master levels.</param>
/// <param name="Costume">It likes to dress up.</param>
sealed record MadeUpPlayer(string Name, CharacterConstant Hero, int Level, string Country, bool Costume = false);

/// <summary>
/// So that nobody plays alone: accounts like any other, but nobody signs in to
/// them. They fill rankings, lists of friends, guilds and matches.
/// </summary>
static class MadeUpPlayers
{
    const string File = "Players";

    /// <summary>Made-up players wear each grade for so many levels, and strengthen it with each.</summary>
    const int LevelsOfAGrade = 13;

    /// <summary>The heroes of all made-up players, in the order of the file.</summary>
    public static List<Call> All(Call call) => [.. Indexes(call).Select(call.For).OfType<Call>()];

    /// <summary>The indexes of the heroes of all made-up players.</summary>
    public static List<long> Indexes(Call call) => [.. call.States.All<MadeUpPlayer>().Select(player => player.Owner)];

    /// <summary>Who plays a hero; null for a person.</summary>
    public static MadeUpPlayer? Of(Call call) => call.States.Find<MadeUpPlayer>(call.Hero.HeroIdx);

    [ContentRule]
    static void CanPlay(ContentReport report)
    {
        foreach (var players in JsonContent.Read<List<MadeUpPlayer>>(File).GroupBy(player => player.Name))
            if (players.Count() > 1
                || !GameSession.IsHeroName(players.Key)
                || players.First().Level <= 0
                || players.First().Hero is < CharacterConstant.RESIAK or > CharacterConstant.RAI)
                report.Add(new Place(File + ".json", 1),
                    $"{players.Key} needs a hero's name that nobody else has, a level and a hero");
    }

    /// <summary>Makes the players that the store lacks. A person who has one of their names keeps it.</summary>
    public static void Gather(GameServer server)
    {
        Revive(server);
        foreach (var (place, player) in JsonContent.Read<List<MadeUpPlayer>>(File).Index())
            if (server.Accounts.FindHero(player.Name) == null)
                Raise(NewAccount(server, place), player);
    }

    /// <summary>Makes those anew whose records were damaged: friends and guilds know them again.</summary>
    static void Revive(GameServer server)
    {
        foreach (var (index, player) in server.Store.States.All<MadeUpPlayer>())
            if (server.Accounts.FindByHero(index) == null)
            {
                var call = NewAccount(server, luck: (int)index);
                Raise(call, player, index);
                var guild = StoredGuild.All(call).FirstOrDefault(guild => guild.MemberOf(index) != null);
                call.Hero.GuildIdx = guild?.Index ?? 0;
            }
    }

    static Call NewAccount(GameServer server, int luck)
    {
        var user = new User { UserIdx = server.Accounts.NextIndex() };
        var account = server.Accounts.Add(new() { User = user, IsMadeUp = true });
        return new(server, account, hasSession: false) { Random = new(luck) };
    }

    /// <summary>
    /// A made-up player who was beaten by somebody stronger trains until he has made up for half of what he lacked. So
    /// there is always somebody at a player's own height, and crowds of beginners raise nobody beyond theirs.
    /// </summary>
    /// <param name="power">The winner's.</param>
    public static void Train(Call call, int power)
    {
        if (Of(call) is not { Level: var level } player)
            return;
        var goal = (Stats.Of(call).IWarPoint + power) / 2;
        while (Stats.Of(call).IWarPoint < goal && level < Levels.Last + Levels.LastMaster)
            Equip(call, ++level);
        call.States.Put(call.Hero.HeroIdx, player with { Level = level });
        Leagues.RankOneMadeUp(call);
    }

    static void Raise(Call call, MadeUpPlayer player, long index = 0)
    {
        const int followerFrom = 15;
        Heroes.Add(call, player.Hero, player.Name, index);
        call.States.Put(call.Hero.HeroIdx, player);
        Equip(call, player.Level);
        Outfitter.SetStory(call, player.Level / 2);
        Outfitter.SetZarn(call, player.Level);
        if (player.Level >= followerFrom)
            Outfitter.FindFollower(call, GradeOf(player.Level) - 1);
        if (player.Costume)
            Outfitter.Disguise(call, (GradeType)Math.Max((int)GradeOf(player.Level), (int)GradeType.GRADE_RARE));
        Wallet.Earn(call, MoneyType.GOLD, player.Level * 20_000);
    }

    /// <summary>Gives a hero what somebody would have who has played that far.</summary>
    static void Equip(Call call, int level)
    {
        const int runesFrom = 10, passivesFrom = 20, coresFrom = 25;
        var grade = GradeOf(level);
        Levels.RiseTo(call, level, level - Levels.Last);
        call.Hero.ItemInventory.Clear();
        call.Hero.RunestoneList.Clear();
        call.Hero.CoreInventory.Clear();
        var enchantLevel = level - ((int)grade - 1) * LevelsOfAGrade + level / 8;
        Outfitter.Dress(call, grade, (int)ITEM_PRESET.One, enchantLevel);
        Outfitter.LearnSkills(call);
        Outfitter.RaiseSkills(call);
        if (level >= passivesFrom)
            Companions.Skills.RaiseAllPassive(call);
        if (level >= runesFrom)
            Outfitter.SetRunes(call, GradeOf(level - LevelsOfAGrade));
        if (level >= coresFrom)
            Outfitter.SetCores(call, (level - coresFrom) / 2);
    }

    static GradeType GradeOf(int level) =>
        (GradeType)Math.Clamp(1 + level / LevelsOfAGrade, 1, (int)GradeType.GRADE_ANCIENT);
}
