using OvrinProtocol;
using Rules.Tables;
using Server.Deeds;
using Server.Web;

namespace Server.Stages;

/// <summary>The battle that a hero has begun; of no content if there is none.</summary>
sealed class RunningStage
{
    public ContentType Content;

    /// <summary>The row of the stage, the raid or the day's dungeon.</summary>
    public int Id;

    /// <summary>Tells this raid or dungeon of the day from other runs of the same; 0 for other contents.</summary>
    public long Idx;

    /// <summary>
    /// What it counts as in events, won or lost. The story counts in none: its replies could not tell of that.
    /// </summary>
    public ContentPlayType Kind;

    public int Rebirths;

    public DateTime Begun;
}

/// <summary>A hero is in one battle at a time, and each is paid for once at most.</summary>
static class Runs
{
    /// <summary>
    /// In fewer seconds nobody wins: the automatic mode takes twice as long, with a hero six times as strong as the
    /// fight asks for.
    /// </summary>
    static readonly Dictionary<ContentType, int> leastSeconds = new()
    {
        [ContentType.SCENARIO] = 15,
        [ContentType.ZARN] = 15,
        [ContentType.REVERSE_STORY] = 10,
        [ContentType.RAID] = 10,
        [ContentType.DAILY] = 10,
        [ContentType.INFINITE_TOWER] = 3,
    };

    /// <summary>Begins a battle. Whatever ran before is given up.</summary>
    public static void Begin(Call call, ContentType content, int id,
        ContentPlayType kind = ContentPlayType.NONE, long idx = 0) =>
        call.States.Put(call.Hero.HeroIdx, new RunningStage
        {
            Content = content, Id = id, Idx = idx, Kind = kind, Begun = Calendar.Now,
        });

    /// <summary>Ends that very run with a win, or refuses the request.</summary>
    public static RunningStage End(Call call, ContentType content, int id, ErrorCode otherwise, long idx = 0)
    {
        var run = TryEnd(call, content, id, idx) ?? throw new Refusal(otherwise);
        Call.Require(HasLasted(call, run.Begun, leastSeconds[content]), ErrorCode.WrongClear);
        return run;
    }

    /// <summary>
    /// Whether so many seconds have passed since then. The console can end any fight at once, and a clock that was set
    /// back tells nothing.
    /// </summary>
    internal static bool HasLasted(Call call, DateTime begun, int seconds)
    {
        var passed = (Calendar.Now - begun).TotalSeconds;
        return call.Server.TakesCheats || passed >= seconds || passed < 0;
    }

    /// <summary>Ends that very run; null if it is not what runs.</summary>
    public static RunningStage? TryEnd(Call call, ContentType content, int id, long idx = 0)
    {
        var run = call.State<RunningStage>();
        if (content == ContentType.NONE || (run.Content, run.Id, run.Idx) != (content, id, idx))
            return null;
        Forget(call);
        return run;
    }

    /// <summary>
    /// A game that was closed in mid-fight has lost that fight, and who has gone on with another hero has left his.
    /// </summary>
    [At(Moment.Login), At(Moment.Chosen)]
    static void Forget(Call call) => call.States.Remove<RunningStage>(call.Hero.HeroIdx);
}
