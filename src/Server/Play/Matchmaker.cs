using System.Diagnostics.CodeAnalysis;
using OvrinCommon;
using OvrinProtocol;
using Protocol;
using Protocol.Packets;
using Rules.Matches;
using Rules.Tables;
using Server.Arena;
using Server.Deeds;
using Server.Web;

namespace Server.Play;

/// <summary>Brings those together who wait for a match. Places that nobody comes for go to made-up players.</summary>
/// <param name="udpPort">Of the side channel.</param>
sealed class Matchmaker(GameServer server, int udpPort)
{
    readonly List<(Guest Guest, BattleType Type, int Points, double Since)> waiting = [];
    readonly List<Room> rooms = [];
    double now;
    int lastRoom;

    public Parties Parties => field ??= new(server, SetOut);

    /// <summary>Whether nobody waits, and nothing goes on that needs a clock.</summary>
    public bool IsIdle => waiting.Count == 0 && rooms.Count == 0 && Parties.AreNone;

    public void Take(Guest guest, Packet packet)
    {
        switch (packet.Id)
        {
            case MsgID.MsgTcppvpmatching:
                Enlist(guest, (BattleType)Wire.Parse<TCPPVPMatchingRequest>(packet.Body).Pvptype);
                break;
            case MsgID.MsgTcppvpmatchCancel:
                waiting.RemoveAll(one => one.Guest == guest);
                // In a room it is too late for that: games pass over this error without a word.
                guest.Send(packet.Id, code: guest.Room == null ? ErrorCode.Ok : ErrorCode.TcpErrorSendError);
                break;
            case MsgID.MsgTcppvpgameRoomOut:
                Forget(guest);
                guest.Send(packet.Id);
                break;
            case MsgID.MsgTcppvplogOut:
                Forget(guest);
                break;
            case MsgID.MsgCheatGame when server.TakesCheats:
                guest.Room?.Cheat(guest, Wire.Parse<CheatGameRequest>(packet.Body));
                break;
            default:
                if (!Parties.Take(guest, packet))
                    guest.Room?.Take(guest, packet);
                break;
        }
    }

    /// <summary>Lets a guest wait no more, and leave its party and its room.</summary>
    public void Forget(Guest guest)
    {
        waiting.RemoveAll(one => one.Guest == guest);
        Parties.Leave(guest);
        guest.Room?.Leave(guest);
    }

    void Enlist(Guest guest, BattleType type)
    {
        Forget(guest);
        var points = server.Act<int?>(call =>
        {
            var hero = call.For(guest.HeroIdx);
            return Admits(hero, guest, type) ? Leagues.Of(hero, type).Points : null;
        });
        if (points == null)
            return;
        waiting.Add((guest, type, points.Value, now));
        guest.Send(MsgID.MsgTcppvpmatching);
    }

    /// <summary>Whether a hero may wait for a match. If not, the guest has been told why.</summary>
    static bool Admits([NotNullWhen(true)] Call? call, Guest guest, BattleType type)
    {
        if (call == null
            || type is not (BattleType.TEAM or BattleType.SYNC_DUEL)
            || !Leagues.IsUnlocked(call, type)
            || !MatchRules.IsOpen(type, Calendar.Now))
        {
            guest.Send(MsgID.MsgTcppvpmatching, code: ErrorCode.TcpErrorMatchNotReady);
            return false;
        }
        var tickets = Leagues.Tickets(call, type);
        var barred = Leagues.SecondsBarred(call, type);
        if (MatchRules.IsSeasonEnding(type, Calendar.Now))
            guest.Send(MsgID.MsgBattleCondition, new BattleConditionResponse
            {
                BattleTag = BATTLE_RESET_TAG.BrtFive, BattleType = (int)type,
            });
        else if (barred > 0 || tickets.Count < MatchRules.RowOf(type).m_iConsumeTicket)
            guest.Send(MsgID.MsgTcppvpinvalidMatchCondition, new TCPPVPInvalidMatchCondition
            {
                BattleType = (int)type, BattleTicket = tickets.Count,
                RemainingBattleTicketTimeSec = tickets.Seconds, RemainingResignTimeSec = barred,
            });
        else
            return true;
        return false;
    }

    public void Tick(float seconds)
    {
        now += seconds;
        rooms.RemoveAll(room => room.IsClosed);
        Parties.Tick(seconds);
        foreach (var room in rooms)
            Tick(room, seconds);
        var next = 0;
        while (next < waiting.Count)
            if (Opponents(waiting[next]) is { } people)
                Open(waiting[next].Type, people);
            else
                next++;
    }

    /// <summary>Who is to play with somebody, himself first. Null while there are too few, and more may come.</summary>
    List<Guest>? Opponents((Guest Guest, BattleType Type, int Points, double Since) first)
    {
        var match = MatchRules.RowOf(first.Type);
        var waited = now - first.Since;
        var range = MatchRules.RangeOf(match, waited);
        var near = waiting
            .FindAll(one => one.Type == first.Type && one.Since >= first.Since)
            .FindAll(one => Math.Abs(one.Points - first.Points) <= range)
            .ConvertAll(one => one.Guest);
        if (near.Count >= match.m_iMaxPlayer)
            return near[..match.m_iMaxPlayer];
        return waited >= match.m_iWaitSec * (MayMoreCome(near) ? 3 : 1) ? near : null;
    }

    /// <summary>
    /// Friends never press at the same moment, so whoever is here is
    /// waited for three times as long, unless he is in a match.
    /// </summary>
    bool MayMoreCome(List<Guest> found)
    {
        var fighting = rooms.SelectMany(room => room.Fighters).Select(one => one.Guest).OfType<Guest>();
        return server.Chat.HeroesHere.Except(found.Concat(fighting).Select(guest => guest.HeroIdx)).Any();
    }

    /// <summary>Lets time pass in a room. What goes wrong there ends that one, and stops no other.</summary>
    static void Tick(Room room, float seconds)
    {
        try
        {
            room.Tick(seconds);
        }
        catch (Exception e)
        {
            Log.Exception(e, $"Room {room.Number}");
            room.Abandon();
        }
    }

    Room SetOut(Party party)
    {
        waiting.RemoveAll(one => party.MemberOf(one.Guest.HeroIdx) != null);
        rooms.Add(new BossRoom(server, ++lastRoom, party, udpPort, new(server.Act(static call => call.Random.Next()))));
        return rooms[^1];
    }

    /// <summary>Opens a room for people who wait no more.</summary>
    void Open(BattleType type, List<Guest> people)
    {
        waiting.RemoveAll(one => people.Contains(one.Guest));
        people.ForEach(Parties.Leave);
        var (fighters, seed) = server.Act(call =>
        {
            List<(Call Hero, Guest? Guest)> all =
            [
                .. from guest in people
                   let hero = call.For(guest.HeroIdx)
                   where hero != null
                   select (hero, guest),
            ];
            var heroes = all.ConvertAll(one => one.Hero);
            var rivals = Leagues.FindRivals(call, type, heroes, MatchRules.RowOf(type).m_iMaxPlayer - all.Count);
            all.AddRange(rivals.Select(rival => (rival, (Guest?)null)));
            var seats = all.Select((one, i) => ArenaRoom.Seat(one.Hero, one.Guest, type, i, heroes)).ToList();
            return (seats, call.Random.Next());
        });
        rooms.Add(new ArenaRoom(server, ++lastRoom, type, fighters, udpPort, new(seed)));
    }
}
