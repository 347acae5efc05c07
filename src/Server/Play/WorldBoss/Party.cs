using Google.Protobuf;
using Ovrin2Protocol;
using OvrinProtocol;
using Rules.Model;
using Rules.Tables;

namespace Server.Play;

/// <summary>Up to four who want to face the same boss. The first is their captain, and always a person.</summary>
sealed class Party(ulong id, WorldBossInfo row)
{
    public ulong Id => id;
    public WorldBossInfo Row => row;
    public List<Fighter> Members { get; } = [];

    /// <summary>Whether the party is found by those who look for one, and made-up players come by.</summary>
    public bool IsOpen { get; set; }

    /// <summary>Whether a whole channel has been asked.</summary>
    public bool HasCalled { get; set; }

    public HashSet<long> Invited { get; } = [];

    /// <summary>Made-up players who have said yes, and are on their way.</summary>
    public Queue<long> Coming { get; } = [];

    /// <summary>Seconds until a made-up player may arrive.</summary>
    public float Wait { get; set; }

    /// <summary>Where the party fights; none until it has set out.</summary>
    public Room? Room { get; set; }

    public bool IsFull => Members.Count >= WorldBossData.MostMembers;

    public Fighter? MemberOf(long heroIdx) => Members.Find(one => one.Card.HeroIdx == heroIdx && !one.HasLeft);

    public void Tell(MsgID message, IMessage body) => Members.ForEach(one => one.Guest?.Send(message, body));

    /// <summary>Numbers the places anew, and says so to all.</summary>
    public void TellMembers()
    {
        if (Members.Find(one => !one.IsMadeUp) is { } captain && Members.Remove(captain))
            Members.Insert(0, captain);
        foreach (var (i, member) in Members.Index())
            member.Card.PosIndex = WorldBossData.Captain + i;
        Tell(MsgID.MsgTcppvpJoinParty,
            new TCPPvpJoinPartyResponse { Otherinfo = { Members.Select(one => one.Card.Clone()) } });
    }
}
