using System.Numerics;
using Google.Protobuf;
using OvrinCommon;
using OvrinProtocol;
using Protocol.Packets;
using Rules.Fight;
using Rules.Matches;
using Rules.Tables;
using Server.Arena;
using Server.Deeds;
using Server.MadeUp;
using Server.Play;

namespace Server.Tests;

/// <summary>The rooms without sockets, and by a clock that flies.</summary>
public sealed class ArenaRoomTests : IDisposable
{
    readonly TestServer server = new();
    readonly Matchmaker rooms;
    uint lastEntity;

    sealed class Visitor
    {
        public required Player Player;
        public Guest Guest = null!;
        public readonly List<(MsgID Id, IMessage? Message, ErrorCode Code)> Heard = [];

        /// <summary>To be told that is more than its room can bear.</summary>
        public MsgID Fatal = MsgID.MsgNone;

        public void Hear(MsgID id, IMessage? message, ErrorCode code)
        {
            Heard.Add((id, message, code));
            if (id == Fatal)
                throw new InvalidOperationException("Something is wrong in this room");
        }

        public Fighter Fighter => Guest.Room!.Fighters.Find(one => one.Guest == Guest)!;
        public IEnumerable<T> All<T>() => Heard.Select(one => one.Message).OfType<T>();
        public PvPResult Result => All<TCPPVPMatchResultResponse>().Single().Results[0];
    }

    public ArenaRoomTests()
    {
        Calendar.Now = new(2030, 1, 9, 20, 0, 0);
        rooms = new(server.Now, 1);
    }

    public void Dispose()
    {
        server.Dispose();
        Calendar.Reset();
    }

    Visitor Come(string name)
    {
        var visitor = new Visitor { Player = server.Enter(name) };
        visitor.Guest = new(++lastEntity, server.Act(visitor.Player, call =>
        {
            Levels.RiseTo(call, 20, 0);
            Outfitter.SetZarn(call, 50);
            Outfitter.LearnSkills(call);
            return call.Hero.HeroIdx;
        }), visitor.Hear);
        return visitor;
    }

    void Say(Visitor who, MsgID id, IMessage message) => rooms.Take(who.Guest, new(id, message.ToByteString()));

    void Ask(Visitor who, BattleType type) =>
        Say(who, MsgID.MsgTcppvpmatching, new TCPPVPMatchingRequest { Pvptype = (int)type });

    void Join(Visitor who) => Say(who, MsgID.MsgTcppvpRoomJoin, new TCPPvpRoomJoinRequest());

    void Until(Func<bool> isSo)
    {
        for (var seconds = 0f; !isSo(); seconds += Room.Step)
        {
            Assert.True(seconds < 200);
            rooms.Tick(Room.Step);
        }
    }

    Room Play(BattleType type, params Visitor[] people)
    {
        Array.ForEach(people, person => Ask(person, type));
        Until(() => people[0].Guest.Room != null);
        var room = people[0].Guest.Room!;
        Array.ForEach(people, Join);
        Array.ForEach(people, person => Say(person, MsgID.MsgTcppvpmatchingResorceLoadEnd, new TCPPVPMatchingResorceLoadEnd()));
        Until(() => room.Phase == Room.Phases.Loading);
        Array.ForEach(people, person => Say(person, MsgID.MsgTcppvpmatchLoading, new TCPPVPMatchLoadingRequest { LoadingComplete = true }));
        Until(() => room.Phase == Room.Phases.Playing);
        return room;
    }

    /// <returns>Whether it was believed.</returns>
    bool Hit(Visitor who, Fighter target, long? body = null, uint skill = 0)
    {
        var before = target.Attr.HP;
        Say(who, MsgID.MsgTcppvphit, new TCPPVPHitRequest
        {
            HitType = (uint)(skill == 0 ? HitType.Normal : HitType.Skill), Skillid = skill,
            MyCharacter = body ?? who.Guest.HeroIdx, EnemyCharacter = target.Card.HeroIdx,
        });
        return target.Attr.HP < before;
    }

    void MoveTo(Visitor who, Vector3 place) =>
        Say(who, MsgID.MsgUdppvproomMove, new PVPRoomMove
        {
            CharacterIdx = who.Guest.HeroIdx, Pos = place.ToWire(), Lookat = place.ToWire(),
        });

    [Fact]
    public void Nobody_stays_above_all_blows()
    {
        var one = Come("One");
        var other = Come("Other");
        var room = Play(BattleType.SYNC_DUEL, one, other);
        var place = one.Fighter.Place.ToWire();
        var end = room.Now + 10;
        for (uint i = 1; room.Now < end; i++)
        {
            Say(one, MsgID.MsgUdppvproomMove, new PVPRoomMove
            {
                CharacterIdx = one.Guest.HeroIdx, Pos = place, Lookat = place, LogicalPos = new() { Y = 9 }, Sequence = i,
            });
            rooms.Tick(Room.Step);
        }

        var heights = other.All<PVPRoomMove>().Select(move => move.LogicalPos.Y).ToList();
        Assert.Equal((9, 0), (heights[0], heights[^1]));
    }

    [Fact]
    public void No_hit_is_believed_that_is_out_of_reach_too_soon_unlearned_or_from_the_dead_or_an_outsider()
    {
        var one = Come("One");
        var other = Come("Other");
        var outsider = Come("Outsider");
        var room = Play(BattleType.SYNC_DUEL, one, other);
        var own = one.Fighter;
        var target = other.Fighter;
        Assert.False(Hit(one, target));
        MoveTo(one, target.Place + Vector3.UnitX);
        MoveTo(one, new(float.NaN));
        MoveTo(one, new(500));
        Assert.Single(other.All<PVPRoomMove>());
        Assert.False(Hit(outsider, target, body: one.Guest.HeroIdx) || Hit(one, own) || Hit(other, target, body: one.Guest.HeroIdx));
        Assert.InRange(Enumerable.Range(0, 20).Count(_ => Hit(one, target)), 3, 4);

        var skill = own.Body.Arts[0].Row.m_uID;
        var begin = new TCPPVPStatus { MyCharacter = one.Guest.HeroIdx, EFsmStatus = (int)ePlayerFsm.INS, SkillId = skill };
        Assert.False(Hit(one, target, skill: skill));
        Say(one, MsgID.MsgTcppvpstatus, begin);
        Assert.Equal((true, false), (Hit(one, target, skill: skill), Hit(one, target, skill: skill)));
        Say(one, MsgID.MsgTcppvpstatus, begin);
        Assert.False(Hit(one, target, skill: skill));
        Assert.Equal(target.Attr.HP, (int)one.All<TCPPVPHitResponse>().Last().CurrentEvemyHp);

        own.Attr.MinusHP(own.Attr.HP);
        own.StrikesUntil.Clear();
        Assert.False(Hit(one, target));
        Until(() => room.IsClosed);
        Assert.Equal((PVP_RESULT_STATUS.Lose, PVP_RESULT_STATUS.Win), (one.Result.ResultStatus, other.Result.ResultStatus));
    }

    [Fact]
    public void A_dodge_protects_as_long_as_its_clip_says_and_a_partner_comes_fresh()
    {
        var one = Come("One");
        var other = Come("Other");
        var room = Play(BattleType.SYNC_DUEL, one, other);
        var attacker = one.Fighter;
        var target = other.Fighter;
        MoveTo(one, target.Place + Vector3.UnitX);
        var clip = target.Body.Prefix + Motions.GetAniSuffix(eAniName.eINS_DOD);
        Assert.True(Protection.HasAt(target.Body.EventsOf(clip), 0.2));
        Say(other, MsgID.MsgTcppvpstatus, new TCPPVPStatus
        {
            MyCharacter = target.Body.Serial, EFsmStatus = (int)ePlayerFsm.Dodge, Motion = clip,
        });
        Assert.False(Hit(one, target));
        var end = room.Now + 0.8;
        Until(() => room.Now > end);
        Assert.True(Hit(one, target));

        Assert.True(attacker.Blitz > 0);
        attacker.Conditions.Add(new(new()
        {
            m_eCondition = ConditionType.DOT_FIRE, m_eUse = UseType.DOT_DEBUFF, m_fValue = 1,
        }, target, room.Now + 60));
        Say(one, MsgID.MsgTcppvpstatus, new TCPPVPStatus { MyCharacter = attacker.Bodies[1].Serial, EFsmStatus = (int)ePlayerFsm.TagIn });
        Assert.Equal((attacker.Bodies[1], 0, 0), (attacker.Body, attacker.Blitz, attacker.Conditions.Count));
    }

    [Fact]
    public void A_partner_who_comes_by_a_skill_is_the_stronger_for_those_before()
    {
        var one = Come("One");
        Play(BattleType.SYNC_DUEL, one, Come("Other"));
        var hero = one.Fighter;
        Act(0, ePlayerFsm.INS, hero.Body.Arts[0].Row.m_uID);
        Act(1, ePlayerFsm.INSTagIn);
        Assert.True(hero.Attr.StatusBuff.ATK > 0);

        Act(0, ePlayerFsm.INSTagIn);
        Assert.Equal(0, hero.Attr.StatusBuff.ATK);

        void Act(int body, ePlayerFsm state, uint skill = 0) =>
            Say(one, MsgID.MsgTcppvpstatus, new TCPPVPStatus
            {
                MyCharacter = hero.Bodies[body].Serial, EFsmStatus = (int)state, SkillId = skill,
            });
    }

    [Fact]
    public void Unique_gear_and_followers_help_now_and_then_here_too()
    {
        var one = Come("One");
        var other = Come("Other");
        Play(BattleType.SYNC_DUEL, one, other);
        var target = other.Fighter;
        MoveTo(one, target.Place + Vector3.UnitX);
        target.Help.Clear();
        target.Help.Add((new(1, target), Tables.Condition.Collection[108])); // Morrow, for who has little health left
        target.Attr.MinusHP((int)(target.Attr.HP * 0.8));

        Assert.True(Hit(one, target));
        var left = target.Attr.HP;
        rooms.Tick(Room.Step);

        Assert.True(target.Attr.HP > left && target.Attr.StatusBuff.SkillAddDmgPer > 0);
        Assert.Equal(108u, other.All<TCPPVPCondition>().Single().ConditionId);
        Assert.Equal(0, one.Fighter.Attr.StatusBuff.SkillAddDmgPer);
    }

    [Fact]
    public void What_bursts_and_burns_is_as_strong_as_whoever_lays_it()
    {
        const uint burning = 23, burst = 31;
        var one = Come("One");
        var other = Come("Other");
        var room = Play(BattleType.SYNC_DUEL, one, other);
        var target = other.Fighter;
        MoveTo(one, target.Place + Vector3.UnitX);
        target.Attr.SetMaxHP(int.MaxValue);
        var hero = one.Fighter.Attr;
        hero.StatusBuff.SetValue(StatusType.ATK, 9);
        foreach (var condition in new[] { burning, burst })
            one.Fighter.Help.Add((new(2, one.Fighter), VezTemplateManager.Condition.Collection[condition]));

        Assert.True(Hit(one, target));
        var end = room.Now + 1.1;
        Until(() => room.Now > end);

        var hurts = other.All<TCPPVPHitResponse>()
            .Where(hit => hit.HitType == (uint)PVP_HIT_TYPE.HitTypeDot).Select(hit => (int)hit.Damage).ToList();
        Assert.True(hurts[0] > 5 * Plain(burst));
        Assert.True(hurts[1] > 5 * Plain(burning));

        int Plain(uint condition) => target.Pipe.CalculateDamage(
            hero.Status.ATK * VezTemplateManager.Condition.Collection[condition].m_fValue, hero, false, false);
    }

    [Fact]
    public void Made_up_players_fill_a_room_run_strike_use_skills_take_gifts_and_can_win()
    {
        var idle = Come("Idle");
        var room = Play(BattleType.TEAM, idle);
        var began = room.Now;
        Assert.Equal(4, room.Fighters.DistinctBy(one => one.Card.HeroIdx).Count());
        Until(() => room.IsClosed);
        Assert.Equal(PVP_RESULT_STATUS.Lose, idle.Result.ResultStatus);
        Assert.InRange(room.Now - began, 10, MatchRules.RowOf(BattleType.TEAM).m_iPlayTime);
        Assert.Superset(new HashSet<ePlayerFsm> { ePlayerFsm.Run, ePlayerFsm.NAtk1, ePlayerFsm.NAtk4, ePlayerFsm.INS },
            idle.All<TCPPVPStatus>().Select(status => (ePlayerFsm)status.EFsmStatus).ToHashSet());
        Assert.Contains(idle.All<TCPPVPHitResponse>(), hit => hit.Skillid != 0);
        Assert.InRange(idle.All<TCPPVPDeathResponse>().Count(), 2, 3);
        Assert.NotEmpty(idle.All<TCPPVPRegenBuffResponse>());
        Assert.Equal(MsgID.MsgTcppvpmatchEnd, idle.Heard[^1].Id);
    }

    [Fact]
    public void People_meet_the_sooner_the_nearer_they_are_in_points_and_too_great_a_gap_is_left_to_made_up_players()
    {
        var low = Come("Low");
        var higher = Come("Higher");
        var champion = Come("Champion");
        foreach (var (who, points) in ((Visitor, int)[])[(higher, 1300), (champion, 4000)])
            server.Act(who.Player, call => Leagues.Of(call, BattleType.SYNC_DUEL).Points = points);
        Array.ForEach([champion, low, higher], who => Ask(who, BattleType.SYNC_DUEL));
        rooms.Tick(1);
        Assert.Null(low.Guest.Room);
        Until(() => low.Guest.Room != null);
        Assert.Equal((low.Guest.Room, null), (higher.Guest.Room, champion.Guest.Room));
        Until(() => champion.Guest.Room != null);
        Assert.Contains(champion.Guest.Room!.Fighters, one => one.IsMadeUp);
    }

    [Fact]
    public void Whoever_is_here_has_time_to_press_too_but_nobody_waits_for_those_in_a_match()
    {
        var one = Come("One");
        var friend = Come("Friend");
        var third = Come("Third");
        using Chatter first = new(one.Player), second = new(friend.Player);
        Ask(one, BattleType.SYNC_DUEL);
        rooms.Tick(10);
        Assert.Null(one.Guest.Room);
        Ask(friend, BattleType.SYNC_DUEL);
        rooms.Tick(Room.Step);
        Assert.NotNull(one.Guest.Room);
        Assert.Same(one.Guest.Room, friend.Guest.Room);

        using Chatter last = new(third.Player);
        Ask(third, BattleType.SYNC_DUEL);
        rooms.Tick(6);
        Assert.NotNull(third.Guest.Room);
    }

    [Fact]
    public void Who_leaves_loses_and_has_to_wait_after_the_second_time_and_who_never_loads_is_left_behind()
    {
        var leaver = Come("Leaver");
        var stayer = Come("Stayer");
        var room = Play(BattleType.SYNC_DUEL, leaver, stayer);
        var reward = new RequireDailyRewardRequest { BattleType = (int)BattleType.SYNC_DUEL };
        Assert.Equal(ErrorCode.ThereIsNoReward, leaver.Player.Send(MsgID.MsgRequireDailyReward, reward).Item2!.ErrorCode);
        rooms.Forget(leaver.Guest);
        Until(() => room.IsClosed);
        Assert.Equal((PVP_RESULT_STATUS.Win, leaver.Guest.HeroIdx),
            (stayer.Result.ResultStatus, stayer.All<TCPPVPUserRoomOut>().Single().HeroIdx));

        Ask(leaver, BattleType.SYNC_DUEL);
        Until(() => leaver.Guest.Room != null);
        rooms.Forget(leaver.Guest); // he can't know of the room yet, so that costs nothing
        Ask(leaver, BattleType.SYNC_DUEL);
        Until(() => leaver.Guest.Room != null);
        Join(leaver);
        Until(() => leaver.Guest.Room == null);
        Ask(leaver, BattleType.SYNC_DUEL);
        var refusal = leaver.All<TCPPVPInvalidMatchCondition>().Single();
        Assert.Equal((8, true), (refusal.BattleTicket, refusal.RemainingResignTimeSec > 500));

        Calendar.Now = Calendar.Now.AddHours(-5);
        Ask(stayer, BattleType.TEAM);
        Assert.Equal(ErrorCode.TcpErrorMatchNotReady, stayer.Heard[^1].Code);
    }

    [Fact]
    public void A_room_that_fails_lets_its_people_out_and_stops_no_other()
    {
        var unlucky = Come("Unlucky");
        var other = Come("Other");
        var broken = Play(BattleType.SYNC_DUEL, unlucky);
        unlucky.Fatal = MsgID.MsgTcppvpmatchRemainSec;

        var room = Play(BattleType.SYNC_DUEL, other);
        Until(() => room.IsClosed);

        Assert.True(broken.IsClosed && unlucky.Guest.Room == null);
        Assert.Equal((MsgID.MsgTcppvpgameRoomOut, ErrorCode.TcpErrorWebRequest), (unlucky.Heard[^1].Id, unlucky.Heard[^1].Code));
        Assert.NotNull(other.Result);
        Assert.Equal(1, TicketsOf(unlucky) - TicketsOf(other));

        int TicketsOf(Visitor who) => server.Act(who.Player, call => Wallet.Balance(call, MoneyType.SYNC_DUEL_TICKET));
    }

    [Fact]
    public void A_duel_counts_once_and_rewards_and_tickets_are_not_for_nothing()
    {
        var player = Come("Duelist").Player;
        ErrorCode Try(MsgID id, IMessage request) => player.Send(id, request).Item2!.ErrorCode;
        var daily = new RequireDailyRewardRequest { BattleType = (int)BattleType.DUEL };
        Assert.Equal(ErrorCode.ThereIsNoReward, Try(MsgID.MsgRequireDailyReward, daily));
        Assert.Equal(ErrorCode.ThereIsNoReward, Try(MsgID.MsgRequireLeagueReward, new RequireLeagueRewardRequest { BattleType = 1 }));
        Assert.Equal(10, player.Ask<PurchaseBattleTicketResponse>(MsgID.MsgPurchaseBattleTicket,
            new PurchaseBattleTicketRequest { BattleType = 1 }).BattleTicket);

        var end = new EndDuelRequest
        {
            DuelPvpIdx = player.Ask<StartDuelResponse>(MsgID.MsgStartDuel, new StartDuelRequest()).DuelPvpIdx, IsWin = true,
        };
        Assert.Equal((ErrorCode.Ok, ErrorCode.NotProceedingDuelMatch), (Try(MsgID.MsgEndDuel, end), Try(MsgID.MsgEndDuel, end)));
        Assert.Equal((ErrorCode.Ok, ErrorCode.ThereIsNoReward),
            (Try(MsgID.MsgRequireDailyReward, daily), Try(MsgID.MsgRequireDailyReward, daily)));
        Assert.Equal(1, server.Act(player, call => Leagues.Of(call, BattleType.DUEL).Won));

        server.Act(player, call =>
        {
            Wallet.Earn(call, MoneyType.CASH, 60);
            Wallet.Pay(call, MoneyType.PVP_TICKET, 9);
        });
        var bought = player.Ask<PurchaseBattleTicketResponse>(MsgID.MsgPurchaseBattleTicket,
            new PurchaseBattleTicketRequest { BattleType = 1 });
        Assert.Equal((5, 10), (bought.BattleTicket, bought.CashPoint));
    }
}
