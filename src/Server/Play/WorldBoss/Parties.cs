using Ovrin2Protocol;
using OvrinCommon;
using OvrinProtocol;
using Protocol;
using Protocol.Packets;
using Rules.Tables;
using Server.Arena;
using Server.Chat;
using Server.Deeds;
using Server.Social;
using Server.Web;
using static OvrinProtocol.ErrorCode;

namespace Server.Play;

/// <summary>Keeps the parties against the world boss, from the first member to the end of the fight.</summary>
/// <param name="setOut">Opens the room of one.</param>
sealed class Parties(GameServer server, Func<Party, Room> setOut)
{
    /// <summary>
    /// An open party waits for people as long as its boss's row says, and then so long for each further made-up player.
    /// </summary>
    const float SecondsBetweenArrivals = 1.5f;

    readonly List<Party> parties = [];
    readonly Dictionary<long, Allowance> allowances = [];
    ulong lastId;

    public bool AreNone => parties.Count == 0;

    public Party? Of(long heroIdx) =>
        parties.Find(party => party.Room is not { IsClosed: true } && party.MemberOf(heroIdx) != null);

    /// <summary>Takes a packet, if it is about parties. What is refused is answered, and changes nothing.</summary>
    public bool Take(Guest guest, Packet packet)
    {
        try
        {
            switch (packet.Id)
            {
                case MsgID.MsgTcppvpCreateParty:
                    Create(guest, RowOf(Wire.Parse<TCPPvpCreatePartyRequest>(packet.Body).WorldbossTemplateId));
                    break;
                case MsgID.MsgTcppvpFindParty:
                    Find(guest, RowOf(Wire.Parse<TCPPvpFindPartyRequest>(packet.Body).WorldbossTemplateId));
                    break;
                case MsgID.MsgTcppvpJoinParty:
                    Join(guest, Wire.Parse<TCPPvpJoinPartyRequest>(packet.Body));
                    break;
                case MsgID.MsgTcppvpLeaveParty:
                    Leave(guest);
                    guest.Room?.Leave(guest);
                    guest.Send(packet.Id, new TCPPvpLeavePartyResponse
                    {
                        HeroIdx = guest.HeroIdx, Entity = guest.Entity,
                    });
                    break;
                case MsgID.MsgTcppvpAllowParticipateParty when LedBy(guest) is var party:
                    party.IsOpen = Wire.Parse<TCPPvpAllowParticipatePartyRequest>(packet.Body).AllowParticipate;
                    party.Wait = party.Row.m_iWaitSec;
                    guest.Send(packet.Id);
                    break;
                case MsgID.MsgTcppvpStartWorldBoss when LedBy(guest) is var party:
                    party.Room = setOut(party);
                    break;
                case MsgID.MsgTcppvpPartyChatting:
                    Say(guest, packet);
                    break;
                default:
                    return false;
            }
        }
        catch (Refusal refusal)
        {
            guest.Send(packet.Id, code: refusal.Code);
        }
        return true;
    }

    static WorldBossInfo RowOf(int id) => Tables.WorldBoss.Collection.GetValueOrDefault((uint)id)
        ?? throw new Refusal(TcpErrorPartyErrorOpenTimeException);

    Party LedBy(Guest guest)
    {
        var party = Of(guest.HeroIdx);
        Call.Require(party != null, TcpErrorPartyErrorInvalidPartyId);
        Call.Require(party.Room == null, TcpErrorPartyErrorPartyInGame);
        Call.Require(party.Members[0].Guest == guest, TcpErrorPartyErrorNotPartyMaster);
        return party;
    }

    // ---- Coming and going

    void Create(Guest guest, WorldBossInfo row)
    {
        // The console can call him at any hour.
        Call.Require(BossRules.IsThere(row) || server.TakesCheats, TcpErrorPartyErrorOpenTimeException);
        var captain = Admit(guest, row);
        var party = new Party(++lastId, row);
        Leave(guest);
        parties.Add(party);
        party.Members.Add(captain);
        guest.Send(MsgID.MsgTcppvpCreateParty, new TCPPvpCreatePartyResponse
        {
            Pvptype = (int)BattleType.WORLDBOSS, WorldbossTemplateId = (int)row.m_uID,
            PartyId = party.Id, MyCountryCode = captain.Card.CountryCode,
        });
        party.TellMembers();
    }

    void Find(Guest guest, WorldBossInfo row)
    {
        var found = parties.Find(party => party is { IsOpen: true, IsFull: false, Room: null }
            && party.Row == row
            && party.MemberOf(guest.HeroIdx) == null);
        guest.Send(MsgID.MsgTcppvpFindParty, new TCPPvpFindPartyResponse
        {
            PartyId = found?.Id ?? 0, PartyFindFail = found == null,
        });
    }

    void Join(Guest guest, TCPPvpJoinPartyRequest request)
    {
        var party = parties.Find(one => one.Id == request.PartyId && one.Row.m_uID == request.WorldbossTemplateId);
        Call.Require(party != null && (party.IsOpen || party.HasCalled || party.Invited.Contains(guest.HeroIdx)),
            TcpErrorPartyErrorInvalidPartyId);
        Call.Require(party.Room == null, TcpErrorPartyErrorPartyInGame);
        if (party.MemberOf(guest.HeroIdx) == null)
        {
            Call.Require(!party.IsFull, TcpErrorPartyErrorPartyFull);
            var member = Admit(guest, party.Row);
            Leave(guest);
            party.Members.Add(member);
        }
        party.TellMembers();
    }

    Fighter Admit(Guest guest, WorldBossInfo row) => server.Act(call =>
    {
        var hero = call.For(guest.HeroIdx);
        Call.Require(hero != null && guest.Room == null, TcpErrorPartyErrorPartyInGame);
        BossRules.RequireFit(hero, row);
        return Seat(hero, guest);
    });

    static Fighter Seat(Call hero, Guest? guest)
    {
        var member = new Fighter(hero, guest, Stats.Of(hero), PVP_TEAM.Blue, 0);
        member.Card.RankTemplateId = (int)Leagues.RankOf(hero, BattleType.TEAM).m_uID;
        return member;
    }

    /// <summary>
    /// The next person becomes the captain; without one, the party ends.
    /// Once it has set out, its room sees to all that.
    /// </summary>
    public void Leave(Guest guest)
    {
        var party = parties.Find(one => one.Room == null && one.Members.Exists(member => member.Guest == guest));
        if (party == null)
            return;
        party.Members.RemoveAll(member => member.Guest == guest);
        if (party.Members.TrueForAll(member => member.IsMadeUp))
            parties.Remove(party);
        else
            party.TellMembers();
    }

    // ---- Words

    void Say(Guest guest, Packet packet)
    {
        allowances.TryAdd(guest.HeroIdx, new());
        if (Of(guest.HeroIdx) is { } party
            && party.MemberOf(guest.HeroIdx) is { Card: var speaker }
            && allowances[guest.HeroIdx].Takes(packet))
            party.Tell(packet.Id, new PublicChatting
            {
                Message = Wire.Parse<PublicChatting>(packet.Body).Message,
                SenderNickname = speaker.HeroNickname, HeroIdx = speaker.HeroIdx,
                HeroId = speaker.HeroId, DbIdx = OtherHeroes.Database,
            });
    }

    /// <summary>
    /// Lets somebody into the party of a hero. All but the server's
    /// address; null if that is in none that still gathers.
    /// </summary>
    /// <param name="targetIdx">None for whoever hears of it.</param>
    public TCPChattingInviteToPartyResponse? Invite(long heroIdx, long? targetIdx)
    {
        if (Of(heroIdx) is not { Room: null } party)
            return null;
        if (targetIdx is not { } target)
            party.HasCalled = true;
        else if (server.Act(call => call.For(target)?.Account.IsMadeUp) is { } isMadeUp
            && party.Invited.Add(target)
            && isMadeUp)
            Expect(party, target);
        var card = party.MemberOf(heroIdx)!.Card;
        return new()
        {
            PartyId = party.Id, WorldbossTemplateId = (int)party.Row.m_uID,
            InviterNickname = card.HeroNickname, HeroId = card.HeroId,
            HeroLevel = card.HeroLevel, MasterLevel = card.MasterLevel,
            WarPoint = card.WarPoint, CountryCode = card.CountryCode,
        };
    }

    // ---- Made-up players

    static void Expect(Party party, long madeUp)
    {
        party.Coming.Enqueue(madeUp);
        party.Wait = SecondsBetweenArrivals;
    }

    public void Tick(float seconds)
    {
        parties.RemoveAll(party => party.Room is { IsClosed: true });
        foreach (var party in parties)
        {
            if (party.Room != null
                || party.IsFull
                || !party.IsOpen && party.Coming.Count == 0
                || (party.Wait -= seconds) > 0)
                continue;
            party.Wait = SecondsBetweenArrivals;
            if (server.Act(call => NextOf(call, party) is { } hero ? Seat(hero, null) : null) is not { } newcomer)
                continue;
            party.Members.Add(newcomer);
            party.TellMembers();
        }
    }

    /// <summary>The next made-up member: one who was asked, or else one who is a match for the boss.</summary>
    static Call? NextOf(Call call, Party party)
    {
        List<Call> heroes = party.Coming.TryDequeue(out var asked)
            ? [call.For(asked)!]
            : Leagues.FindRivals(call, party.Row.m_iBattlePowerLimit, party.Members.Count);
        return heroes.Find(hero => party.MemberOf(hero.Hero.HeroIdx) == null);
    }
}
