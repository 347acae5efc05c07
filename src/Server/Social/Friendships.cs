using Rules.Model;
using Server.Deeds;
using Server.Web;

namespace Server.Social;

/// <summary>
/// How one hero stands to others. Whatever is between two is in the state of both, and changed in both at once.
/// </summary>
sealed class Friendships
{
    public sealed class Friendship
    {
        /// <summary>When the two became friends, in the server's time.</summary>
        public DateTime Since;

        /// <summary>Gold that this friend has sent, and that waits to be taken.</summary>
        public int Gift;
    }

    public Dictionary<long, Friendship> Friends = [];

    /// <summary>Heroes whom this one has asked, and those who have asked it.</summary>
    public List<long> Asked = [], AskedBy = [];

    public int RequestsToday, PartingsToday, TakenToday;

    /// <summary>It outlasts a friendship: parting and making up again earns no second gift.</summary>
    public HashSet<long> GivenToday = [];

    public bool MayGiveTo(long hero) => GivenToday.Count < FriendRules.GiftsADay && !GivenToday.Contains(hero);

    public bool MayTake(Friendship friendship) => friendship.Gift > 0 && TakenToday < FriendRules.GiftsADay;

    /// <summary>Made-up friends whose gift of today has come.</summary>
    public HashSet<long> MadeUpGiversToday = [];

    /// <summary>Whether made-up players have asked this hero, which they do once.</summary>
    public bool IsWelcomed;

    /// <summary>
    /// A made-up player keeps no lists of his own, which a crowd could fill up: whoever is his friend knows it.
    /// </summary>
    public static Friendships Of(Call hero) => hero.Account.IsMadeUp ? new() : hero.State<Friendships>();

    /// <summary>Ends whatever is between two heroes: friendship, requests and gifts.</summary>
    public static void Sever(Call one, Call other)
    {
        Of(one).Forget(other.Hero.HeroIdx);
        Of(other).Forget(one.Hero.HeroIdx);
    }

    void Forget(long hero)
    {
        Friends.Remove(hero);
        Asked.Remove(hero);
        AskedBy.Remove(hero);
    }

    public static void Bind(Call one, Call other)
    {
        Sever(one, other);
        var now = Calendar.Now;
        Of(one).Friends[other.Hero.HeroIdx] = new() { Since = now };
        Of(other).Friends[one.Hero.HeroIdx] = new() { Since = now };
    }

    [At(Moment.NewDay)]
    static void BeginDay(Call call)
    {
        var own = Of(call);
        own.RequestsToday = own.PartingsToday = own.TakenToday = 0;
        own.GivenToday.Clear();
        own.MadeUpGiversToday.Clear();
    }

    [At(Moment.ClockSetBack)]
    static void BeginNow(Call call)
    {
        foreach (var friendship in Of(call).Friends.Values.Where(friendship => friendship.Since > Calendar.Now))
            friendship.Since = Calendar.Now;
    }

    [At(Moment.Leaving)]
    static void Leave(Call call)
    {
        var own = Of(call);
        foreach (var other in call.ForEach([.. own.Friends.Keys, .. own.Asked, .. own.AskedBy]))
            Sever(call, other);
    }
}
