using System.Numerics;
using Ovrin2Protocol;
using OvrinCommon;
using OvrinProtocol;
using Protocol;
using Protocol.Packets;
using Rules.Tables;

namespace Server.Play;

/// <summary>A party against the world boss, who is one of the fighters here, and a side of his own.</summary>
sealed class BossRoom : Room
{
    readonly GameServer server;
    readonly WorldBossInfo row;
    readonly BossMind mind;
    readonly Dictionary<Fighter, long> damage = [];

    public BossRoom(GameServer server, int number, Party party, int udpPort, Random luck)
        : base(number, BattleType.WORLDBOSS, [.. party.Members, new(party.Row, party.Members.Count)], luck)
    {
        this.server = server;
        row = party.Row;
        mind = new(this, Boss, row);
        Tell(MsgID.MsgTcppvpStartWorldBoss, new TCPPvpStartWorldBossResponse
        {
            PartyId = party.Id, RoomNumber = number, UdpPort = udpPort,
            Monsters = { new Monster { MonsterCharacter = (ulong)Boss.Body.Serial, Fhp = Boss.Attr.MaxHP } },
        });
        CountDown();
    }

    public Fighter Boss => Fighters[^1];

    /// <summary>The party, without those who have left it.</summary>
    public List<Fighter> Members => Fighters.FindAll(one => !one.IsBoss && !one.HasLeft);

    protected override int PlayTime => row.m_iTimeLimit;

    protected override bool IsDecided => !Boss.IsStanding || !Members.Exists(one => one.IsStanding);

    public long DamageOf(Fighter member) => damage.GetValueOrDefault(member);

    /// <summary>A place out of the way of what the boss has announced.</summary>
    public override Vector3? FindLure(Fighter who) => mind.FindShelter(who);

    protected override void Play(float seconds)
    {
        base.Play(seconds);
        mind.Tick(seconds);
    }

    /// <summary>
    /// Where the boss's missiles come down, each game knows for itself; it is believed about its own hero.
    /// </summary>
    protected override void TakeDeed(Fighter from, Packet packet)
    {
        if (packet.Id != MsgID.MsgTcppvphit
            || Wire.Parse<TCPPVPHitRequest>(packet.Body) is var hit && hit.MyCharacter != Boss.Body.Serial)
            base.TakeDeed(from, packet);
        else if (Phase == Phases.Playing && from.BodyOf(hit.EnemyCharacter) != null)
            mind.TakeMissileHit(from, hit.Skillid);
    }

    protected override void OnWound(Fighter by, Fighter target, int amount)
    {
        if (target.IsBoss)
            damage[by] = DamageOf(by) + amount;
    }

    /// <summary>
    /// "setbosshp" leaves the boss so many percent of his health,
    /// "killboss" none, and "setskillid" says what he does next.
    /// </summary>
    public override void Cheat(Guest guest, CheatGameRequest cheat)
    {
        if (cheat.CheatMsg is "setbosshp" or "killboss" && Phase == Phases.Playing)
        {
            var percent = cheat.CheatMsg == "killboss" ? 0 : cheat.CheatValue;
            Wound(Boss, Boss, Math.Max(0, Boss.Attr.HP - (int)(Boss.Attr.MaxHP * (percent / 100.0))));
        }
        else if (cheat.CheatMsg == "setskillid")
            mind.WishedSkill = (uint)cheat.CheatValue;
        else
            base.Cheat(guest, cheat);
    }

    // ---- The end

    /// <summary>Tells the others. To leave costs nothing and brings nothing.</summary>
    protected override void OnLeft(Fighter leaver) =>
        Tell(MsgID.MsgTcppvpJoinParty, new TCPPvpJoinPartyResponse { Otherinfo = { Members.Select(one => one.Card) } });

    protected override void Finish()
    {
        var members = Members.OrderByDescending(DamageOf).ToList();
        var total = Math.Max(1, Fighters.Where(one => !one.IsBoss).Sum(DamageOf));
        var results = members.Select((member, place) =>
        {
            var share = DamageOf(member) / (float)total;
            var outcome = new BossOutcome(!Boss.IsStanding, mind.Phase, DamageOf(member), share, IsFirst: place == 0);
            return server.Act(call =>
                call.For(member.Card.HeroIdx) is { } hero ? BossRules.Settle(hero, row, outcome) : new());
        }).ToList();
        foreach (var (member, own) in members.Zip(results))
            member.Guest?.Send(MsgID.MsgTcppvpmatchResult, new TCPPVPMatchResultResponse
            {
                RoomNumber = Number, Pvptype = (int)BattleType.WORLDBOSS,
                Results = { results.Select(one => one == own ? own : SeenByOthers(one)) },
            });
    }

    static PvPResult SeenByOthers(PvPResult result) => new()
    {
        HeroIdx = result.HeroIdx, ResultStatus = result.ResultStatus,
        EarnRankPoint = result.EarnRankPoint, ContributionDegree = result.ContributionDegree,
        RewardDataList = { result.RewardDataList }, BonusRewardDataList = { result.BonusRewardDataList },
    };
}
