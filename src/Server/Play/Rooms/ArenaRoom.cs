using System.Numerics;
using OvrinCommon;
using OvrinProtocol;
using Protocol;
using Protocol.Packets;
using Rules.Model;
using Rules.Tables;
using Server.Arena;
using Server.Deeds;
using Server.MadeUp;
using Server.Web;

namespace Server.Play;

/// <summary>A live duel or a team match: two sides in a ring, with gifts that appear in it now and then.</summary>
sealed class ArenaRoom : Room
{
    /// <summary>How near to a gift a made-up player takes it.</summary>
    const float Touch = 1.2f;

    /// <summary>How near to a gift a hero may be whose game says that it has taken it.</summary>
    const float ClaimedTouch = 7;

    sealed class Node(BattleBuffBaseInfo row)
    {
        public readonly BattleBuffBaseInfo Row = row;
        public readonly Vector3 Place = BaseTemplate.ConvertStringToVector3(row.m_szBuffNodeCoordinate);
        public float Wait = row.m_iFirstRegenDelayTime;
        public BattleBuffInfo? Gift;
    }

    readonly GameServer server;
    readonly List<Node> nodes;

    public ArenaRoom(GameServer server, int number, BattleType type, List<Fighter> fighters, int udpPort, Random luck)
        : base(number, type, fighters, luck)
    {
        this.server = server;
        nodes = [.. Tables.BattleBuffBaseTemplate.Collection.Values
            .Where(row => row.m_uGroupID == Rules.m_uBattleBuffBaseTIDRef)
            .Select(row => new Node(row))];
        foreach (var person in People)
            person.Guest!.Send(MsgID.MsgTcppvpmatchingComplete, new TCPPVPMatchingCompleteResponse
            {
                RoomNumber = number, UdpPort = udpPort, Pvptype = (int)type,
                StartposIndex = person.Card.PosIndex, Team = person.Card.Team, MyStatusInfo = person.WireStats,
            });
    }

    /// <summary>
    /// Gives somebody a side. They take turns, so that people who have come together meet each other.
    /// </summary>
    /// <param name="index">From 0 on.</param>
    /// <param name="people">In the match: how well a made-up player fights depends on them.</param>
    public static Fighter Seat(Call hero, Guest? guest, BattleType type, int index, List<Call> people)
    {
        var standing = Leagues.Of(hero, type);
        var team = index % 2 == 0 ? PVP_TEAM.Blue : PVP_TEAM.Red;
        var stats = guest == null ? Leagues.StatsAgainst(people, hero, type) : Leagues.StatsFor(hero, type);
        var fighter = new Fighter(hero, guest, stats, team, index + 1);
        fighter.Card.RankPoint = standing.Points;
        fighter.Card.RankTemplateId = (int)Leagues.RankOf(hero, type).m_uID;
        return fighter;
    }

    // ---- Gifts

    protected override void Play(float seconds)
    {
        base.Play(seconds);
        foreach (var node in nodes)
        {
            var finder = Fighters.Find(one => one is { IsMadeUp: true, IsStanding: true }
                && Vector3.Distance(one.Place, node.Place) < Touch);
            if (node.Gift == null && (node.Wait -= seconds) <= 0)
                Offer(node);
            else if (finder != null)
                Give(node, finder);
        }
    }

    /// <summary>Puts a gift in its place. There are never two of a kind: the games tell them apart by that.</summary>
    void Offer(Node node)
    {
        var kinds = Tables.BattleBuffTemplate.Collection.Values
            .Where(row => row.m_uGroupID == node.Row.m_uBattleBuffTIDRef && !nodes.Exists(other => other.Gift == row))
            .ToList();
        var chance = Luck.Next(kinds.Sum(row => row.m_iBuffChance));
        node.Gift = kinds.Find(row => (chance -= row.m_iBuffChance) < 0);
        node.Wait = node.Row.m_iRegenCoolTime;
        if (node.Gift != null)
            Tell(MsgID.MsgTcppvpregenBuff, new TCPPVPRegenBuffResponse
            {
                BuffNode = (int)node.Row.m_eBuffNode, BaseBuffId = node.Row.m_uID,
                BattleBuffTemplateId = node.Gift.m_uID,
            });
    }

    void Give(Node node, Fighter finder)
    {
        if (node.Gift is not { } gift)
            return;
        node.Gift = null;
        Tell(MsgID.MsgTcppvPgetBuff, new TCPPVPGetBuffResponse
        {
            Character = finder.Body.Serial, BuffNode = (int)node.Row.m_eBuffNode,
            BaseBuffId = node.Row.m_uID, BattleBuffTemplateId = gift.m_uID,
        });
        if (Tables.Condition.FindContext(gift.m_uConditionTIDRef) is { } condition)
            Lay(condition, finder, finder);
    }

    protected override void TakeDeed(Fighter from, Packet packet)
    {
        if (packet.Id != MsgID.MsgTcppvPgetBuff)
        {
            base.TakeDeed(from, packet);
            return;
        }
        var id = Wire.Parse<TCPPVPGetBuffRequest>(packet.Body).BaseBuffId;
        var node = nodes.Find(node => node.Row.m_uID == id);
        if (node != null && from.IsStanding && Vector3.Distance(from.Place, node.Place) < ClaimedTouch)
            Give(node, from);
    }

    /// <summary>A gift to go for. Only who is hurt does, so that people get some, too.</summary>
    public override Vector3? FindLure(Fighter who) => who.Attr.GetHPRate() > 0.5f
        ? null
        : nodes.Find(node => node.Gift != null && Vector3.Distance(who.Place, node.Place) < 9)?.Place;

    // ---- The end

    protected override bool IsDecided => Strength(PVP_TEAM.Blue).Standing == 0 || Strength(PVP_TEAM.Red).Standing == 0;

    /// <summary>How strong a side still is: more who stand win, or else more health.</summary>
    (int Standing, float Health) Strength(PVP_TEAM team)
    {
        var left = Fighters.FindAll(one => one.Card.Team == team && one.IsStanding);
        return (left.Count, left.Sum(one => one.Attr.GetHPRate()));
    }

    protected override void Finish()
    {
        var blueLeads = Strength(PVP_TEAM.Blue).CompareTo(Strength(PVP_TEAM.Red));
        PVP_TEAM? winners = blueLeads switch
        {
            > 0 => PVP_TEAM.Blue,
            < 0 => PVP_TEAM.Red,
            _ => null,
        };
        var results = People.ToDictionary(person => person, person => Settle(person, OutcomeFor(person)));
        var strongest = results.Keys.Where(person => person.Card.Team == winners).MaxBy(person => person.Card.WarPoint);
        if (strongest != null)
            TrainWhoLostTo(strongest);
        foreach (var (person, own) in results)
        {
            var others = results.Values.Where(other => other != own).Select(other => new PvPResult
            {
                HeroIdx = other.HeroIdx, Team = other.Team, ResultStatus = other.ResultStatus,
            });
            person.Guest!.Send(MsgID.MsgTcppvpmatchResult, new TCPPVPMatchResultResponse
            {
                RoomNumber = Number, Pvptype = (int)Rules.m_eBattleType, Results = { own, others },
            });
        }

        PVP_RESULT_STATUS OutcomeFor(Fighter person)
        {
            if (winners == null)
                return PVP_RESULT_STATUS.Draw;
            return person.Card.Team == winners ? PVP_RESULT_STATUS.Win : PVP_RESULT_STATUS.Lose;
        }
    }

    void TrainWhoLostTo(Fighter winner) => server.Act(call =>
    {
        foreach (var loser in Fighters.Where(one => one.IsMadeUp && one.Card.Team != winner.Card.Team))
            MadeUpPlayers.Train(call.For(loser.Card.HeroIdx)!, winner.Card.WarPoint);
    });

    /// <summary>Whoever goes before his game has come in has only called off a search, and knows of no match.</summary>
    protected override void OnLeft(Fighter leaver)
    {
        if (leaver.HasJoined)
            Settle(leaver, PVP_RESULT_STATUS.Disconnect);
    }

    /// <summary>Ends the match for one. Only now it takes its ticket: one that breaks off has cost nothing.</summary>
    PvPResult Settle(Fighter person, PVP_RESULT_STATUS outcome) => server.Act(call =>
    {
        if (call.For(person.Card.HeroIdx) is not { } hero)
            return new();
        var ticket = HeroData.TicketOf(Rules.m_eBattleType);
        Wallet.Pay(hero, ticket, Math.Min(Wallet.Balance(hero, ticket), Rules.m_iConsumeTicket));
        var others = Fighters.Where(one => one.Card.Team != person.Card.Team);
        var against = others.Average(one => (int?)one.Card.RankPoint) ?? 0;
        var result = Leagues.Settle(hero, Rules.m_eBattleType, outcome, against);
        result.Team = (int)person.Card.Team;
        result.IsPerfect = outcome == PVP_RESULT_STATUS.Win && person.Attr.GetHPRate() == 1;
        return person.HasLeft ? result : hero.Tell(result);
    });
}
