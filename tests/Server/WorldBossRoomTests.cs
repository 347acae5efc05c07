/*
 * Plays world boss parties against a Matchmaker directly, with no sockets between. Say hands it a
 * message as if a guest had sent it, and Until moves the rooms on in ticks of Room.Step until a
 * condition holds. Whatever a guest is told lands in the Heard list of its Visitor, and most
 * assertions on rooms read it back from there. The static Calendar is set before each test and
 * reset after it, so opening hours and weeks don't depend on the real date. The last three tests
 * need no room and ask BossRules directly.
 */
using Google.Protobuf;
using Ovrin2Protocol;
using OvrinCommon;
using OvrinProtocol;
using Rules.Fight;
using Rules.Tables;
using Server.Deeds;
using Server.MadeUp;
using Server.Play;
using static OvrinProtocol.ErrorCode;

namespace Server.Tests;

/// <summary>Parties and their fights without sockets, and by a clock that flies.</summary>
public sealed class WorldBossRoomTests : IDisposable
{
    /// <summary>
    /// At the ten o'clock that the constructor sets, ByDay can be created, ByNight is refused for
    /// its hours, and HarderByDay is refused until the boss before it is beaten.
    /// </summary>
    const int ByDay = 11, HarderByDay = 12, ByNight = 21;

    readonly TestServer server = new();
    readonly Matchmaker rooms;
    /// <summary>
    /// Raised before use, so the first guest of a test is entity 1 and no two guests share a
    /// number.
    /// </summary>
    uint lastEntity;

    sealed class Visitor
    {
        public required Player Player;
        /// <summary>
        /// Filled in by Come after the visitor exists, because the guest's callback needs the
        /// visitor to write to.
        /// </summary>
        public Guest Guest = null!;
        public readonly List<(IMessage? Message, ErrorCode Code)> Heard = [];

        public IEnumerable<T> All<T>() => Heard.Select(one => one.Message).OfType<T>();
        /// <summary>
        /// Reads the newest party list that this visitor was sent. Last throws if none has come, so
        /// ask only after the visitor is in a party.
        /// </summary>
        public IList<PVPOtherHero> Members => All<TCPPvpJoinPartyResponse>().Last().Otherinfo;
    }

    public WorldBossRoomTests()
    {
        Calendar.Now = new(2030, 1, 9, 10, 0, 0);
        server.Now.TakesCheats = false;
        // The made-up players gathered here are the ones who later fill the open seats of a party.
        server.Now.Store.Run(() => MadeUpPlayers.Gather(server.Now));
        rooms = new(server.Now, 1);
    }

    public void Dispose()
    {
        server.Dispose();
        Calendar.Reset();
    }

    /// <summary>
    /// Enters a player, raises the hero to level 30 and sets how far the story has come. The lambda
    /// returns the hero's index, which the Guest is built with. Fifteen stages are enough for the
    /// boss by day, and nine are not.
    /// </summary>
    Visitor Come(string name, int stages = 15)
    {
        var visitor = new Visitor { Player = server.Enter(name) };
        visitor.Guest = new(++lastEntity, server.Act(visitor.Player, call =>
        {
            Levels.RiseTo(call, 30, 0);
            Outfitter.SetStory(call, stages);
            return call.Hero.HeroIdx;
        }), (_, message, code) => visitor.Heard.Add((message, code)));
        return visitor;
    }

    /// <summary>
    /// Returns the code of the first thing the visitor hears after the message. This relies on Take
    /// answering before it returns. If nothing is heard, ElementAtOrDefault yields an empty tuple,
    /// and the result is the enum's zero value.
    /// </summary>
    ErrorCode Say(Visitor who, MsgID id, IMessage message)
    {
        var before = who.Heard.Count;
        rooms.Take(who.Guest, new(id, message.ToByteString()));
        return who.Heard.ElementAtOrDefault(before).Code;
    }

    ErrorCode Create(Visitor who, int boss = ByDay) =>
        Say(who, MsgID.MsgTcppvpCreateParty, new TCPPvpCreatePartyRequest { WorldbossTemplateId = boss });

    /// <summary>
    /// Asks for party 1 each time, so it can only find the first party that a test creates.
    /// </summary>
    ErrorCode Join(Visitor who) =>
        Say(who, MsgID.MsgTcppvpJoinParty, new TCPPvpJoinPartyRequest { WorldbossTemplateId = ByDay, PartyId = 1 });

    ErrorCode Open(Visitor who) => Say(who, MsgID.MsgTcppvpAllowParticipateParty,
        new TCPPvpAllowParticipatePartyRequest { AllowParticipate = true });

    ErrorCode Start(Visitor who) => Say(who, MsgID.MsgTcppvpStartWorldBoss, new TCPPvpStartWorldBossRequest());

    /// <summary>
    /// Checks the condition before each tick, so one that already holds costs no time. After 400
    /// seconds of game time the assertion fails, which keeps a condition that never comes true from
    /// hanging the run.
    /// </summary>
    void Until(Func<bool> isSo)
    {
        for (var seconds = 0f; !isSo(); seconds += Room.Step)
        {
            Assert.True(seconds < 400);
            rooms.Tick(Room.Step);
        }
    }

    [Fact]
    public void A_party_refuses_whom_it_must_and_goes_on_without_its_captain()
    {
        var captain = Come("Odessa");
        var mate = Come("Maro");
        var late = Come("Ines");
        Assert.Equal([TcpErrorPartyErrorOpenTimeException, TcpErrorPartyErrorOpenWorldBossBefore, TcpErrorPartyErrorOpenScenarioLow],
            [Create(captain, ByNight), Create(captain, HarderByDay), Create(Come("Green", stages: 9))]);
        // The list is evaluated from left to right. Maro is refused before the party exists, and
        // with the same code once it exists but has not been opened.
        Assert.Equal([TcpErrorPartyErrorInvalidPartyId, Ok, TcpErrorPartyErrorInvalidPartyId], [Join(mate), Create(captain), Join(mate)]);
        Open(captain);
        // Two made-up players join the captain, which leaves one seat. Maro takes it as the
        // fourth, and Ines then finds the party full.
        Until(() => captain.Members.Count == 3);
        Assert.Equal([Ok, TcpErrorPartyErrorPartyFull, TcpErrorPartyErrorNotPartyMaster], [Join(mate), Join(late), Start(mate)]);

        rooms.Forget(captain.Guest);
        // Maro and the two made-up players remain. He has moved to the first place, and the Start
        // that follows succeeds because he now leads.
        Assert.Equal((3, "Maro", 1), (mate.Members.Count, mate.Members[0].HeroNickname, mate.Members[0].PosIndex));
        Assert.Equal([Ok, TcpErrorPartyErrorPartyInGame], [Start(mate), Join(late)]);
        // With both real players gone, one tick is enough to drop the room, and its id is no
        // longer valid.
        rooms.Forget(mate.Guest);
        rooms.Tick(Room.Step);
        Assert.Equal(TcpErrorPartyErrorInvalidPartyId, Join(late));
    }

    [Fact]
    public void Four_see_all_his_skills_and_beat_him_and_the_week_pays_once()
    {
        var captain = Come("Odessa");
        Create(captain);
        Open(captain);
        Until(() => captain.Members.Count == 4);
        Start(captain);
        var room = (BossRoom)captain.Guest.Room!;
        Until(() => room.Phase == Room.Phases.Loading);
        // The fight begins only after the client has reported that it finished loading.
        Say(captain, MsgID.MsgTcppvpmatchLoading, new TCPPVPMatchLoadingRequest { LoadingComplete = true });
        Until(() => room.Phase == Room.Phases.Playing);
        var hero = room.Members.Single(one => !one.IsMadeUp);
        var blow = new TCPPVPHitRequest
        {
            HitType = (uint)HitType.Normal, MyCharacter = hero.Body.Serial, EnemyCharacter = room.Boss.Body.Serial,
        };
        // The condition does the fighting: each check heals those who stand, strikes once and then
        // asks whether the room has closed. That makes one blow for each tick.
        Until(() =>
        {
            // The captain stands still and strikes, so they would fall now and then.
            foreach (var member in room.Members.Where(one => one.IsStanding))
                member.Attr.AddHP(member.Attr.MaxHP);
            Say(captain, MsgID.MsgTcppvphit, blow);
            return room.IsClosed;
        });

        var results = captain.All<TCPPVPMatchResultResponse>().Single().Results;
        Assert.All(results, result => Assert.Equal(PVP_RESULT_STATUS.Win, result.ResultStatus));
        Assert.Equal(1, results.Sum(result => result.ContributionDegree), 0.001);
        Assert.Equal([2, 3], captain.All<TCPPvpWorldBossPhaseChangeResponse>().Select(change => change.Phase));
        // The same motion can be told many times, so the skills are counted by distinct names.
        Assert.Equal(5,
            captain.All<TCPPVPStatus>().Where(told => told.Motion.StartsWith("Erenos_INS")).DistinctBy(told => told.Motion).Count());
        var own = results.Single(result => result.HeroIdx == captain.Guest.HeroIdx);
        // One ticket of three is spent by a win, so two are left.
        Assert.Equal((2, ByDay), (own.BattleTicket, own.WorldBossLightList.Single()));

        // Seven days on, the week of the fight is over and can be claimed. The first claim pays,
        // and the second is refused.
        Calendar.Now += TimeSpan.FromDays(7);
        Assert.Single(Claim().RewardDataList);
        Assert.Equal(ThereIsNoReward, Assert.Throws<Web.Refusal>(Claim).Code);

        RequireLeagueRewardResponse Claim() =>
            server.Now.Act(call => BossRanking.TakeWeekly(call.For(captain.Guest.HeroIdx)!, isOfGuild: false));
    }

    [Fact]
    public void The_bonus_that_a_result_shows_is_in_the_mail_and_not_in_the_bag() => server.Act(server.Enter("Odessa"), call =>
    {
        var boss = Tables.WorldBoss.Collection[ByDay];
        // The query is lazy: it settles wins only until one brings a bonus, and First throws if a
        // thousand bring none. No win is settled after that one, so the last letter in the mail
        // belongs to it.
        var bonus = Enumerable.Range(0, 1000).SelectMany(_ => Win().BonusRewardDataList).First();

        var shown = Item.Parser.ParseFrom(bonus.Data);
        Assert.Equal((uint)shown.ItemId, call.State<Mail.Postbag>().Letters[^1].Rewards.Single().Id);
        Assert.DoesNotContain(shown.ItemIdx, call.Hero.ItemInventory.Keys);

        PvPResult Win() => BossRules.Settle(call, boss, new(IsWon: true, Phase: 3, Damage: 1, Share: 1, IsFirst: true));
    });

    /// <summary>
    /// The fight counts as won, but with no damage and no share all three tickets stay, and there
    /// is neither a reward nor a light.
    /// </summary>
    [Fact]
    public void Who_lets_the_others_fight_gets_nothing_and_keeps_the_ticket() => server.Act(server.Enter("Odessa"), call =>
    {
        var result = BossRules.Settle(call, Tables.WorldBoss.Collection[ByDay],
            new(IsWon: true, Phase: 3, Damage: 0, Share: 0, IsFirst: false));
        Assert.Equal((3, 0, 0), (result.BattleTicket, result.RewardDataList.Count, result.WorldBossLightList.Count));
    });

    /// <summary>
    /// Hours from 24 on run into the next day: 24 becomes 00:30, still inside 22 to 1, and 25
    /// becomes 01:30, which is outside.
    /// </summary>
    [Theory]
    [InlineData(21, false)]
    [InlineData(23, true)]
    [InlineData(24, true)]
    [InlineData(25, false)]
    public void His_hours_may_go_over_midnight(int hour, bool isThere)
    {
        Calendar.Now = new DateTime(2030, 1, 9).AddHours(hour + 0.5);
        Assert.Equal(isThere, BossRules.IsThere(new WorldBossInfo { m_iOpenTime = 22, m_iEndTime = 1 }));
    }
}
