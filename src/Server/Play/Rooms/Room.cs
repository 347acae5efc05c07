using Google.Protobuf;
using OvrinProtocol;
using Protocol;
using Protocol.Packets;
using Rules.Matches;
using Rules.Tables;

namespace Server.Play;

/// <summary>
/// One live fight, from the moment its players are known to its result. It waits for nobody beyond its
/// patience, and goes on without whoever leaves. What is fought for, and who has won, is up to its kind.
/// </summary>
abstract partial class Room
{
    /// <summary>Seconds between two ticks.</summary>
    public const float Step = 0.05f;

    const float SecondsToJoin = 20, SecondsToGetReady = 3.5f, SecondsOfFalling = 1.5f;

    public enum Phases { Joining, Counting, Loading, Ready, Playing, Decided, Closed }

    readonly Ring ring;
    readonly List<Rival> rivals;
    double phaseEnds, nextWord;

    protected Room(int number, BattleType type, List<Fighter> fighters, Random luck)
    {
        Number = number;
        Rules = MatchRules.RowOf(type);
        Fighters = fighters;
        Luck = luck;
        ring = Ring.Of(Rules);
        foreach (var (i, one) in fighters.Index())
            if (!one.IsBoss)
                one.Place = ring.Seats[i % ring.Seats.Count];
        rivals = [.. fighters.Where(one => one.IsMadeUp).Select(one => new Rival(this, one))];
        foreach (var person in People)
            person.Guest!.Room = this;
        Begin(Phases.Joining, SecondsToJoin);
    }

    public int Number { get; }
    public BattleInfo Rules { get; }
    public List<Fighter> Fighters { get; }
    public Random Luck { get; }
    public Phases Phase { get; private set; }

    /// <summary>Seconds since the room was opened.</summary>
    public double Now { get; private set; }

    public bool IsClosed => Phase == Phases.Closed;

    /// <summary>Persons who are there: they have games to be told.</summary>
    protected List<Fighter> People => Fighters.FindAll(one => one.Guest != null);

    /// <summary>How long the fight may last, in seconds.</summary>
    protected virtual int PlayTime => Rules.m_iPlayTime;

    /// <summary>Whether the fight is over before its time is.</summary>
    protected abstract bool IsDecided { get; }

    /// <summary>Settles the fight for those who have stayed, and sends them their results.</summary>
    protected abstract void Finish();

    /// <summary>Called when somebody has left before the end.</summary>
    protected abstract void OnLeft(Fighter leaver);

    public void Tell(MsgID id, IMessage message, Fighter? but = null)
    {
        foreach (var one in Fighters)
            if (one != but)
                one.Guest?.Send(id, message);
    }

    public void Take(Guest guest, Packet packet)
    {
        if (Fighters.Find(one => one.Guest == guest) is not { } from)
            return;
        if (packet.Id == MsgID.MsgTcppvpRoomJoin && Phase == Phases.Joining)
        {
            from.HasJoined = true;
            guest.Send(packet.Id, new TCPPvpRoomJoinResponse
            {
                Otherinfo = { Fighters.Where(one => one != from).Select(one => one.Card) },
            });
        }
        else if (packet.Id == MsgID.MsgTcppvpmatchingResorceLoadEnd && Phase == Phases.Joining)
            from.IsReady = from.HasJoined; // or it could fight, and leave at no cost
        else if (packet.Id == MsgID.MsgTcppvpmatchLoading
            && Phase == Phases.Loading
            && Wire.Parse<TCPPVPMatchLoadingRequest>(packet.Body) is var report)
            TellLoading(from, Math.Clamp(report.LoadingPercent, 0, 100), report.LoadingComplete);
        else if (Phase is Phases.Playing or Phases.Decided)
            TakeDeed(from, packet);
    }

    void TellLoading(Fighter of, int percent, bool isComplete)
    {
        of.IsReady |= isComplete;
        Tell(MsgID.MsgTcppvpmatchLoading, new TCPPVPMatchLoadingResponse
        {
            AccountIdx = of.Card.AccountIdx, HeroIdx = of.Card.HeroIdx,
            LoadingPercent = percent, LoadingComplete = isComplete,
        }, but: of);
    }

    /// <summary>Lets a player out. Who leaves when all is decided has its result all the same.</summary>
    public void Leave(Guest guest)
    {
        if (Phase == Phases.Decided)
            Close();
        if (Fighters.Find(one => one.Guest == guest) is not { } leaver)
            return;
        leaver.Guest = null;
        guest.Room = null;
        Tell(MsgID.MsgTcppvpuserRoomOut, new TCPPVPUserRoomOut
        {
            AccountIdx = leaver.Card.AccountIdx, HeroIdx = leaver.Card.HeroIdx, Team = (int)leaver.Card.Team,
        });
        if (People.Count == 0)
            Phase = Phases.Closed;
        OnLeft(leaver);
    }

    /// <summary>
    /// "skipcount" ends a count-down, "settime" leaves so many seconds of
    /// the match, and "sethp" so many percent of health.
    /// </summary>
    public virtual void Cheat(Guest guest, CheatGameRequest cheat)
    {
        if (cheat.CheatMsg == "skipcount" && Phase is Phases.Counting or Phases.Ready)
            phaseEnds = Now;
        else if (cheat.CheatMsg == "settime" && Phase == Phases.Playing)
            phaseEnds = Now + cheat.CheatValue;
        else if (cheat.CheatMsg == "sethp"
            && Phase == Phases.Playing
            && Fighters.Find(one => one.Guest == guest) is { } own)
            Wound(own, own, Math.Max(0, own.Attr.HP - (int)(own.Attr.MaxHP * (cheat.CheatValue / 100.0))));
    }

    // ---- Its clock

    void Begin(Phases phase, float seconds)
    {
        Phase = phase;
        phaseEnds = Now + seconds;
        nextWord = Now;
        Fighters.ForEach(one => one.IsReady = false);
    }

    public void Tick(float seconds)
    {
        Now += seconds;
        var isTime = Now >= phaseEnds;
        switch (Phase)
        {
            case Phases.Joining or Phases.Loading when isTime || People.TrueForAll(person => person.IsReady):
                GoOnWithTheReady();
                break;
            case Phases.Loading when IsDue(0.4f):
                foreach (var one in Fighters.Where(one => one.IsMadeUp && !one.IsReady))
                    TellLoading(one, 100, true);
                break;
            case Phases.Counting when isTime:
                Begin(Phases.Loading, Rules.m_iLoading);
                nextWord += 1;
                Tell(MsgID.MsgTcppvpmatchLoadingStart, new TCPPVPMatchLoadingStartResponse { RoomNumber = Number });
                break;
            case Phases.Ready when isTime:
                Begin(Phases.Playing, PlayTime);
                Tell(MsgID.MsgTcppvpmatchStart, new TCPPVPMatchStartResponse
                {
                    RoomNumber = Number, RemainSec = PlayTime,
                });
                break;
            case Phases.Counting or Phases.Ready when IsDue(0.25f):
                TellTime();
                break;
            case Phases.Playing when isTime || IsDecided:
                Begin(Phases.Decided, SecondsOfFalling);
                rivals.ForEach(rival => rival.Rest());
                break;
            case Phases.Playing:
                Play(seconds);
                break;
            case Phases.Decided when isTime:
                Close();
                break;
        }
    }

    protected virtual void Play(float seconds)
    {
        if (IsDue(1))
        {
            TellTime();
            Fighters.FindAll(one => one.IsStanding).ForEach(LiveASecond);
        }
        Fighters.ForEach(EndConditions);
        Fighters.ForEach(BringHelp);
        rivals.ForEach(rival => rival.Tick(seconds));
    }

    /// <summary>Begins the next phase. Whoever has not answered by now is left behind.</summary>
    void GoOnWithTheReady()
    {
        foreach (var late in People.Where(person => !person.IsReady).Select(person => person.Guest!))
        {
            Leave(late);
            late.Send(MsgID.MsgTcppvpgameRoomOut, code: ErrorCode.TcpErrorWebRequest); // its game starts anew
        }
        if (Phase == Phases.Joining)
        {
            CountDown();
        }
        else if (Phase == Phases.Loading)
        {
            Begin(Phases.Ready, SecondsToGetReady);
            Tell(MsgID.MsgTcppvpmatchSceneChange,
                new TCPPVPMatchSceneChangeResponse { WaitSec = (int)SecondsToGetReady });
        }
    }

    /// <summary>Begins to count down, now that all are there.</summary>
    protected void CountDown()
    {
        Begin(Phases.Counting, Rules.m_iViewWait + 0.5f);
        Tell(MsgID.MsgTcppvpmatchWaitSec, new TCPPVPMatchWaitSecResponse { WaitSec = Rules.m_iViewWait * 1000 });
    }

    bool IsDue(float interval)
    {
        if (Now < nextWord)
            return false;
        nextWord += interval;
        return true;
    }

    void TellTime() => Tell(MsgID.MsgTcppvpmatchRemainSec,
        new TCPPVPMatchRemainSecResponse { RemainMSec = (int)((phaseEnds - Now) * 1000) });

    /// <summary>Lets everybody out, and settles nothing.</summary>
    public void Abandon()
    {
        Phase = Phases.Closed;
        foreach (var person in People)
        {
            person.Guest!.Send(MsgID.MsgTcppvpgameRoomOut, code: ErrorCode.TcpErrorWebRequest); // its game starts anew
            person.Guest.Room = null;
            person.Guest = null;
        }
    }

    void Close()
    {
        Phase = Phases.Closed;
        try
        {
            Finish();
        }
        finally
        {
            Tell(MsgID.MsgTcppvpmatchEnd, new TCPPVPMatchEndResponse { RoomNumber = Number });
            foreach (var person in People)
            {
                person.Guest!.Room = null;
                person.Guest = null;
            }
        }
    }
}
