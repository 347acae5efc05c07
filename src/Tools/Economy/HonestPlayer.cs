using Google.Protobuf;
using Ovrin2Protocol;
using OvrinCommon;
using OvrinProtocol;
using Protocol;
using Protocol.Packets;
using Rules.Tables;
using Server;
using Server.Accounts;
using Server.Deeds;
using Server.Login;
using Server.Play;
using Server.Web;
using Calendar = Server.Deeds.Calendar;

namespace Tools.Economy;

/// <summary>
/// Plays for so many days, without a window and without cheats. He comes twice a day, takes what is due, makes himself
/// stronger and fights for so many minutes. All that he does is a request, answered by the server's own rules; only matches
/// against live players are settled without their rooms. He wins what recommends no more strength than he has.
/// </summary>
sealed partial class HonestPlayer : IDisposable
{
    static readonly DateTime firstDay = new(2030, 1, 7); // a Monday

    static readonly Dictionary<Type, (MsgID Id, Operations.Operation Operation)> operations = FindOperations();

    readonly string folder = Directory.CreateTempSubdirectory("economy").FullName;
    readonly GameServer server;
    readonly Account account;
    readonly string platformId;
    readonly int minutesADay;
    int? power;

    public HonestPlayer(int minutesADay, CharacterConstant hero, int seed)
    {
        this.minutesADay = minutesADay;
        Calendar.Stop();
        Calendar.Now = firstDay.AddHours(7);
        server = new(folder, seed);
        account = server.Store.Run(() =>
        {
            var made = server.Accounts.Create((int)PlatformCode.GUEST);
            Heroes.Add(new(server, made, hasSession: false), hero, "Honest");
            return made;
        });
        platformId = account.Record.PlatformIds.Values.Single();
    }

    public Diary Diary { get; } = new();
    public Season Season { get; } = new();

    Hero H => account.Hero!;
    Call Look => new(server, account, hasSession: true);
    public int Power => power ??= Stats.Of(Look).IWarPoint;
    int Garnet => account.User.CashPoint;

    public void Dispose()
    {
        server.Dispose();
        Calendar.Reset();
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>The next day, from morning to evening.</summary>
    public void PlayDay()
    {
        var day = firstDay.AddDays(Diary.Days.Count);
        var minutes = Diary.Minutes;
        foreach (var (hour, share) in ((int, double)[])[(10, 0.5), (20, 1)])
        {
            Calendar.Now = day.AddHours(hour);
            Visit(until: minutes + minutesADay * share, minutesADay * share);
        }
        Diary.Days.Add(Day());
        if (Diary.Days.Count % 7 == 0)
            Season.EndWeek((int)server.Store.Run(() => BossRanking.List(Look, page: 0).WorldbossMyRankinfo.GradeRanking));
    }

    void Visit(double until, double minutesToday)
    {
        Did(new LoginRequest { PlatformId = platformId });
        TakeWhatIsDue();
        Shop();
        Grow();
        var end = Calendar.Now.AddMinutes(minutesADay / 2.0);
        Fight(until);
        Calendar.Now = end;
        Did(new AccessTimeUpdateRequest { AccessTimeMins = (int)minutesToday });
        Did(new AccessTimeGetRewardRequest { CurrentAccessTimeMins = (int)minutesToday });
        MeetPeople();
        TakeWhatIsDue();
        Grow();
        TakeWhatIsDue();
        SendFollowersOut();
    }

    static Dictionary<Type, (MsgID, Operations.Operation)> FindOperations()
    {
        var families = typeof(GameServer).Assembly.GetTypes()
            .Where(type => type.IsDefined(typeof(FamilyAttribute), inherit: false));
        var all = new Operations(families);
        return Messages.Web.Values.Where(message => message.Request != null && all.Find(message.Id) != null)
            .ToDictionary(message => message.Request!, message => (message.Id, all.Find(message.Id)!));
    }

    bool Did(IMessage request) => Ask(request) != null;

    /// <summary>The reply; null if the server refuses.</summary>
    T? Ask<T>(IMessage request) where T : class, IMessage => (T?)Ask(request);

    IMessage? Ask(IMessage request)
    {
        var (id, operation) = operations[request.GetType()];
        return Settle(request.GetType().Name.Replace("Request", ""), call => operation.Answer(call, request) ?? request, id);
    }

    /// <summary>For what comes by other ways than requests, too.</summary>
    T? Settle<T>(string deed, Func<Call, T> work, MsgID id = default) where T : class
    {
        var before = Purse.Of(account.User, H);
        try
        {
            var result = server.Store.Run(() =>
            {
                var call = new Call(server, account, hasSession: true) { Message = id };
                DailyCounts.Run(call);
                var result = work(call);
                Refills.Run(account);
                return result;
            });
            power = null;
            Diary.Note(deed, before, Purse.Of(account.User, H));
            return result;
        }
        catch (Refusal refusal)
        {
            Diary.Refuse($"{deed} {refusal.Message}");
            return null;
        }
    }
}
