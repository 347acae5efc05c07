using System.Reflection;

namespace Server.Web;

/// <summary>
/// Times at which any family may have something to do. But for the start and
/// the choice of a hero, each comes once for each hero of an account.
/// </summary>
enum Moment
{
    /// <summary>The server has started, with the made-up players in place. The call has no account.</summary>
    Start,
    NewHero,
    /// <summary>Before the first request of an account on that day.</summary>
    NewDay,
    NewWeek,
    NewMonth,
    /// <summary>
    /// The clock was ahead when the account was last here, and has been put right.
    /// What waits for a day waits no longer than it would from now on.
    /// </summary>
    ClockSetBack,
    /// <summary>
    /// The hero's record is about to be sent whole: its seconds until
    /// something, and what else it sums up, are filled in.
    /// </summary>
    Login,
    /// <summary>The player goes on with this hero.</summary>
    Chosen,
    /// <summary>The account is about to be deleted.</summary>
    Leaving,
}

/// <summary>
/// Marks an operation of any class that is called at such a moment,
/// within the transaction. In a family it is not public.
/// <code>
/// [At(Moment.NewDay)]
/// static void ForgetGifts(Call call) => call.State&lt;Gifts&gt;().Sent.Clear();
/// </code>
/// </summary>
[AttributeUsage(AttributeTargets.Method, AllowMultiple = true)]
sealed class AtAttribute(Moment moment) : Attribute
{
    public Moment Moment => moment;

    public static ILookup<Moment, Action<Call>> All { get; } = (
        from type in typeof(AtAttribute).Assembly.GetTypes().OrderBy(type => type.FullName, StringComparer.Ordinal)
        from method in type.GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic)
        from at in method.GetCustomAttributes<AtAttribute>()
        select (at.Moment, Action: method.CreateDelegate<Action<Call>>()))
        .ToLookup(found => found.Moment, found => found.Action);
}
