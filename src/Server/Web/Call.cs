using System.Diagnostics.CodeAnalysis;
using OvrinCommon;
using OvrinProtocol;
using Server.Accounts;
using Server.Deeds;
using Server.Storage;

namespace Server.Web;

/// <summary>
/// What rules have at hand during a transaction: a hero and its account. All that is changed
/// through it is saved afterwards, or nothing of it when the request is refused.
/// </summary>
/// <param name="heroIdx">0 for whichever is the chosen one.</param>
sealed partial class Call(GameServer server, Account? account, bool hasSession, long heroIdx = 0)
{
    public GameServer Server => server;

    /// <summary>What is being answered to this hero's player; none for other heroes, and outside of requests.</summary>
    public MsgID Message { get; init; }

    /// <summary>
    /// The player has logged in; without it, anybody who knows the account's id may have sent the request.
    /// </summary>
    public bool HasSession => hasSession;

    /// <summary>Null only before the login, when the request names no account that exists.</summary>
    public Account? Known => account;

    public Account Account => account ?? throw new Refusal(ErrorCode.IncorrectLogin);

    public User User => Account.User;

    /// <summary>The hero that the player has chosen, or the one that <see cref="For"/> has named.</summary>
    public Hero Hero =>
        (heroIdx == 0 ? Account.Hero : Account.HeroOf(heroIdx)) ?? throw new Refusal(ErrorCode.InvalidHeroIdx);

    /// <summary>The hero as it was before the request. Not to be changed.</summary>
    public Hero HeroBefore => HeroIn(Account.Saved.User ?? new());

    /// <summary>All chances of the call are thrown with it.</summary>
    public Random Random { get; init; } = server.Random;

    /// <summary>What families keep of anybody and anything.</summary>
    public States States => server.Store.States;

    /// <summary>What the request has changed of the account so far, for the reply; null if nothing.</summary>
    public UserUpdateInfos? UserChanges => Changes.OfUser(Account.Saved.User ?? new(), User);

    /// <summary>What the request has changed of the hero so far, for the reply; null if nothing.</summary>
    public HeroUpdateInfos? HeroChanges => HeroChangesSince(HeroBefore, Hero);

    /// <summary>A call for each hero of the account.</summary>
    public IEnumerable<Call> OwnHeroes =>
        [.. User.HeroList.Select(hero => new Call(server, account, hasSession, hero.HeroIdx))];

    /// <summary>What a family keeps of this hero: see <see cref="Storage.States"/>.</summary>
    public T State<T>() where T : class, new() => States.Of<T>(Hero.HeroIdx);

    /// <summary>What a family keeps of this account.</summary>
    public T AccountState<T>() where T : class, new() => States.Of<T>(Account.Index);

    /// <inheritdoc cref="AccountStore.NextIndex"/>
    public long NextIndex() => server.Accounts.NextIndex();

    /// <summary>
    /// Any other hero, for any rule, in the same transaction; null if there is no such hero. Its days have turned, too.
    /// </summary>
    public Call? For(long otherHeroIdx)
    {
        if (server.Accounts.FindByHero(otherHeroIdx) is not { } owner)
            return null;
        var other = new Call(server, owner, hasSession: false, otherHeroIdx);
        DailyCounts.Run(other);
        return other;
    }

    /// <summary>Any other hero, by its name; null if there is no such hero.</summary>
    public Call? For(string nickname) => server.Accounts.FindHero(nickname) is { } hero ? For(hero.HeroIdx) : null;

    /// <inheritdoc cref="Store.Afterwards"/>
    public void Afterwards(Action action) => server.Store.Afterwards(action);

    /// <summary>Lets all families do what they do at that moment.</summary>
    public void Pass(Moment moment)
    {
        foreach (var action in AtAttribute.All[moment])
            action(this);
    }

    /// <summary>Refuses the request unless the condition holds.</summary>
    public static void Require([DoesNotReturnIf(false)] bool condition, ErrorCode otherwise)
    {
        if (!condition)
            throw new Refusal(otherwise);
    }
}
