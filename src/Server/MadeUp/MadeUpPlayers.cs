using System.Text.Json;
using System.Text.Json.Serialization;
using Engine.Assets;
using Game.Tables;
using OvrinCommon;
using Server.Login;
using Server.Rules;
using Server.Web;

namespace Server.MadeUp;

/// <summary>A line of content's Players.json, and what the store remembers of it under its hero.</summary>
/// <param name="Level">Beyond the last one, it goes on in master levels.</param>
/// <param name="Costume">It likes to dress up.</param>
sealed record MadeUpPlayer(string Name, CharacterConstant Hero, int Level, string Country, bool Costume = false);

/// <summary>
/// So that nobody plays alone: accounts like any other, but nobody signs in to them. They fill rankings, lists of friends,
/// guilds and matches.
/// </summary>
static class MadeUpPlayers
{
    const string File = "Players";

    /// <summary>Their heroes, in the order of the file.</summary>
    public static List<Call> All(Call call) => [.. Indexes(call).Select(call.For).OfType<Call>()];

    /// <summary>The indexes of their heroes.</summary>
    public static List<long> Indexes(Call call) => [.. call.States.All<MadeUpPlayer>().Select(player => player.Owner)];

    /// <summary>Null for a person's hero.</summary>
    public static MadeUpPlayer? Of(Call call) => call.States.Find<MadeUpPlayer>(call.Hero.HeroIdx);

    /// <summary>Makes those that the store lacks. A person who has one of their names keeps it.</summary>
    public static void Gather(GameServer server)
    {
        var format = new JsonSerializerOptions { Converters = { new JsonStringEnumConverter() }, RespectRequiredConstructorParameters = true };
        foreach (var (place, player) in JsonSerializer.Deserialize<MadeUpPlayer[]>(Content.Load<string>(File) ?? "[]", format)!.Index())
            if (server.Accounts.FindHero(player.Name) == null)
            {
                var account = server.Accounts.Add(new() { User = new() { UserIdx = server.Accounts.NextIndex() }, IsMadeUp = true });
                Raise(new(server, account, hasSession: false) { Random = new(place) }, player);
            }
    }

    /// <summary>With what somebody would have who has played that far.</summary>
    static void Raise(Call call, MadeUpPlayer player)
    {
        const int runesFrom = 10, followerFrom = 15, coresFrom = 25;
        var level = player.Level;
        var grade = (GradeType)Math.Min(1 + level / 13, (int)GradeType.GRADE_ANCIENT);
        Heroes.Add(call, player.Hero, player.Name);
        call.States.Put(call.Hero.HeroIdx, player);
        Levels.RiseTo(call, level, level - Levels.Last);
        call.Hero.ItemInventory.Clear();
        Outfitter.Dress(call, grade, (int)ITEM_PRESET.One, enchantLevel: level % 13);
        Outfitter.LearnSkills(call);
        Outfitter.RaiseSkills(call);
        Outfitter.SetStory(call, level / 2);
        Outfitter.SetZarn(call, level);
        if (level >= runesFrom)
            Outfitter.SetRunes(call, grade);
        if (level >= followerFrom)
            Outfitter.FindFollower(call, grade - 1);
        if (level >= coresFrom)
            Outfitter.SetCores(call, (level - coresFrom) / 2);
        if (player.Costume)
            Outfitter.Disguise(call, (GradeType)Math.Max((int)grade, (int)GradeType.GRADE_RARE));
        Wallet.Earn(call, MoneyType.GOLD, level * 20_000);
    }
}
