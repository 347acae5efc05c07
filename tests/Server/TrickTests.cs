using Google.Protobuf;
using Ovrin2Protocol;
using OvrinCommon;
using OvrinProtocol;
using Rules.Model;
using Rules.Tables;
using Server.Arena;
using Server.Deeds;
using Server.MadeUp;
using Server.Mail;
using Server.Social;
using Server.Web;

namespace Server.Tests;

/// <summary>
/// What somebody can do who knows the wire and leaves out the screens, or
/// whose clock was wrong. Each line has what comes of it.
/// </summary>
public sealed class TrickTests : BagRules
{
    const uint Daggers = 121111001, Whetstone = 10010201;
    const int Sina = (int)CharacterConstant.SINA, Rai = (int)CharacterConstant.RAI, FreeWish = 4, DailyProduct = 104;

    static readonly Dictionary<string, Action<TrickTests>> tricks = new()
    {
        ["A guild with a full list lets others be let into theirs"] = test => Assert.Equal("Lanterns", test.JoinBesideAFullList()),
        ["A clock that was years ahead stops no day"] = test => Assert.Equal((3, ErrorCode.Ok, ErrorCode.Ok, ErrorCode.Ok, 1), test.PlayAheadAndGoBack(years: 4)),
        ["Sold materials of a lesson stay sold"] = test => Assert.Equal((15, 0), (test.TakeForLesson(), test.TakeForLesson())),
        ["A stage takes its time"] = test => Assert.Equal((ErrorCode.WrongClear, ErrorCode.Ok), (test.ClearAfter(seconds: 1), test.ClearAfter(seconds: 60))),
        ["Gifts a day are as many as a list has places"] = test => Assert.Equal((FriendRules.MostInList, FriendRules.MostInList), test.MeetAndPart(times: 35)),
        ["A duel given up brings no reward of the day"] = test => Assert.Equal((ErrorCode.ThereIsNoReward, 1), test.GiveUp()),
        ["No duel begins in a week's last minutes"] = test => Assert.Equal((MsgID.MsgStartDuel, MsgID.MsgBattleCondition), (test.StartDuelOnSunday("23:54"), test.StartDuelOnSunday("23:56"))),
        ["Hours of one hero are not those of another"] = test => Assert.Equal((ErrorCode.Ok, Refusal.Silently), (test.TakeForHours(Sina), test.TakeForHours(Rai))),
        ["A newcomer founds no guild and joins none"] = test => test.AreRefused(
            (ErrorCode.CannotUseGuildContents, new CreateGuildRequest { GuildName = "Owls", Arms = 1 }), (ErrorCode.CannotUseGuildContents, new JoinGuildRequest())),
        ["Nobody fights with two heroes at once"] = test => Assert.Equal((ErrorCode.Ok, ErrorCode.ScenarioNotStarted), test.FightWithBoth()),
        ["What a spirit wears stays as it is"] = test => test.AreRefused((ErrorCode.PossessionAlreadyEquippedItem, test.PromoteWhatASpiritWears())),
        ["Last month's floor leads nowhere in the new tower"] = test => Assert.Equal(0, test.ClearAfterTheTurn(floor: 1001)),
        ["Tickets are sold to who has none, so often a day"] = test => Assert.Equal((0, 5, ErrorCode.TicketBuyCountMax), test.BuyTickets()),
        ["Who asks a guild, takes it back and asks again asks once"] = test => Assert.Equal(1, test.AskAgainAndAgain(times: 5)),
        ["What is no lesson is not learned"] = test => Assert.DoesNotContain(987_654, test.Learn(group: 987_654)),
        ["A sign-in leaves nothing long behind"] = test => Assert.InRange(test.SignInWith(letters: 100_000), 1, 100),
        ["Nobody writes letters all day, nor endless ones"] = test => Assert.Equal((Refusal.Silently, 20), (test.Write(letters: 100_000), test.WriteAllDay())),
        ["A crowd takes the made-up players away from nobody"] = test => Assert.Equal((30, 2, true, "TeaBreak"), test.ComeAfterACrowd(guests: 220)),
        ["Beginners raise no rival beyond their own height"] = test => Assert.Equal(30, test.BeatAll(times: 3)),
        ["A legend is among the first of all"] = test => Assert.Equal((RankGrade.LEGEND, RankGrade.MASTER), test.BeOvertaken()),
    };

    public static TheoryData<string> Tricks => [.. tricks.Keys];

    [Theory]
    [MemberData(nameof(Tricks))]
    public void Nothing_comes_of_it(string trick) => tricks[trick](this);

    [Fact]
    public void What_a_purse_cannot_hold_stays_in_its_letter_and_no_sum_turns_over()
    {
        server.Act(player, call =>
        {
            call.Hero.Gold = int.MaxValue - 150;
            call.Hero.HaveSkillPoint = int.MaxValue - 1;
            for (var i = 0; i < 3; i++)
                Post.Send(call, 1, Reward.Money(MoneyType.GOLD, 100));
            Levels.RiseTo(call, 5);
        });

        Assert.Equal(2, Ask<ReceiveMailResponse>(MsgID.MsgReceiveMail, new ReceiveMailRequest()).MailList.Count);
        Assert.Equal((int.MaxValue - 50, int.MaxValue), (Hero.Gold, Hero.HaveSkillPoint));
    }

    T Ask<T>(MsgID id, IMessage request) where T : IMessage<T>, new() => player.Ask<T>(id, request);

    static void Grow(Call call)
    {
        Levels.RiseTo(call, 30);
        Outfitter.SetStory(call, 15);
        Outfitter.SetZarn(call, 90);
    }

    string JoinBesideAFullList()
    {
        var master = server.Enter("Master");
        server.Act(master, Grow);
        server.Act(player, Grow);
        server.Act(master, call => Wallet.Earn(call, MoneyType.GOLD, GuildRules.Price));
        var owls = master.Ask<CreateGuildResponse>(MsgID.MsgCreateGuild,
            new CreateGuildRequest { GuildName = "Owls", Arms = 1 }).MyGuildInfo.GuildInfo.GuildIdx;
        server.Act(master, call => StoredGuild.Find(call, owls)!.Applicants.AddRange(Enumerable.Range(1, 30).Select(index => (long)index)));
        var lanterns = Ask<SearchGuildResponse>(MsgID.MsgSearchGuild,
            new SearchGuildRequest { GuildName = "Lanterns" }).ResultGuild.GuildIdx;
        Ask<JoinGuildResponse>(MsgID.MsgJoinGuild, new JoinGuildRequest { GuildIdx = lanterns });

        Calendar.Now += TimeSpan.FromMinutes(2);
        MadeUpGuilds.Act(server.Now);
        return server.Act(player, call => StoredGuild.Find(call, call.Hero.GuildIdx)?.Name ?? "");
    }

    /// <summary>All that is there once a day is taken in the future, and on the day after today.</summary>
    (int Tickets, ErrorCode Gift, ErrorCode Wish, ErrorCode Product, int GuildDays) PlayAheadAndGoBack(int years)
    {
        server.Act(player, Grow);
        Ask<CreateGuildResponse>(MsgID.MsgCreateGuild, new CreateGuildRequest { GuildName = "Owls", Arms = 1 });
        var today = Calendar.Now;
        Calendar.Now = today.AddYears(years);
        Take();
        server.Act(player, call => call.Hero.DailyInvasionCount = 0);
        Calendar.Now = today;
        Take();
        Calendar.Now = today.AddDays(1.1);
        return Take();

        (int, ErrorCode, ErrorCode, ErrorCode, int) Take() => (
            new Player(server.Port, player.PlatformId).Login.UserInfo.HeroList[0].DailyInvasionCount,
            SendAnew(MsgID.MsgAttendance,
                new AttendanceRequest { AttendanceIdx = (int)player.Login.UserInfo.Notify.Attendance[0].AttendanceIdx }),
            SendAnew(MsgID.MsgGachaStore, new GachaStoreRequest { GachaStoreID = FreeWish, GachaType = (int)GachaTicketType.FREE }),
            SendAnew(MsgID.MsgPurchaseShop, new PurchaseShopRequest { ShopProductTemplateId = DailyProduct }),
            server.Act(player, call => StoredGuild.Find(call, call.Hero.GuildIdx)!.Day == Calendar.Day ? 1 : 0));

        ErrorCode SendAnew(MsgID id, IMessage request) =>
            new Player(server.Port, player.PlatformId).Send(id, request).Item2!.ErrorCode;
    }

    int TakeForLesson()
    {
        Tables.Tutorial.Collection[1] = new()
        {
            m_uID = 1, m_iGroupID = 9999, m_uTutorialMaterial = Whetstone, m_iTutorialMaterialValue = 15,
        };
        Ask<TutorialCheckMaterialResponse>(MsgID.MsgTutorialCheckMaterial, new TutorialCheckMaterialRequest { TutorialTemplateId = 1 });
        return server.Act(player, call => Bag.Count(call, Whetstone) is var got && Bag.Use(call, Whetstone, got) != null ? got : 0);
    }

    ErrorCode ClearAfter(int seconds)
    {
        Ask<StartScenarioResponse>(MsgID.MsgStartScenario, new StartScenarioRequest { ScenarioId = 1 });
        Calendar.Now += TimeSpan.FromSeconds(seconds);
        player.IsHasty = true;
        return Send(new ClearScenarioRequest { ScenarioID = 1 });
    }

    (int Given, int Taken) MeetAndPart(int times)
    {
        var given = 0;
        var taken = 0;
        foreach (var friend in server.Act(player, MadeUpPlayers.Indexes).Take(times))
        {
            server.Act(player, call =>
            {
                Friendships.Bind(call, call.For(friend)!);
                FriendGifts.TakeFromMadeUp(call, call.For(friend)!);
            });
            var name = new CommonOtherHeroInfoBase { HeroIdx = friend };
            given += Ask<FriendSendGoldResponse>(MsgID.MsgFriendSendGold,
                new FriendSendGoldRequest { RequestList = { name } }).SuccessList.Count;
            taken += Ask<FriendReceiveGoldResponse>(MsgID.MsgFriendReceiveGold,
                new FriendReceiveGoldRequest { RequestList = { name } }).SuccessList.Count;
            server.Act(player, call => Friendships.Sever(call, call.For(friend)!));
        }
        return (given, taken);
    }

    (ErrorCode Reward, int Resigned) GiveUp()
    {
        server.Act(player, Grow);
        player.IsHasty = true;
        var duel = Ask<StartDuelResponse>(MsgID.MsgStartDuel, new StartDuelRequest()).DuelPvpIdx;
        Ask<EndDuelResponse>(MsgID.MsgEndDuel, new EndDuelRequest { DuelPvpIdx = duel, BattleTime = 3 });
        return (Send(new RequireDailyRewardRequest { BattleType = (int)BattleType.DUEL }), server.Act(player, call => Leagues.DayOf(call, BattleType.DUEL).DailyResignCount));
    }

    MsgID StartDuelOnSunday(string time)
    {
        server.Act(player, Grow);
        Calendar.Now = new DateTime(2030, 1, 13) + TimeSpan.Parse(time);
        return player.Send(MsgID.MsgStartDuel, new StartDuelRequest()).Item2!.MsgId;
    }

    ErrorCode TakeForHours(int hero)
    {
        if (hero == Rai)
        {
            Ask<ChangeActiveHeroResponse>(MsgID.MsgChangeActiveHero, new ChangeActiveHeroRequest { HeroId = Rai });
            return Send(new AccessTimeGetRewardRequest { CurrentAccessTimeMins = 120 });
        }
        Ask<CreateHeroResponse>(MsgID.MsgCreateHero, new CreateHeroRequest { HeroID = Rai, Nickname = "Second" });
        Ask<ChangeActiveHeroResponse>(MsgID.MsgChangeActiveHero, new ChangeActiveHeroRequest { HeroId = Sina });
        Calendar.Now += TimeSpan.FromHours(2);
        return Send(new AccessTimeGetRewardRequest { CurrentAccessTimeMins = 120 });
    }

    (ErrorCode With, ErrorCode Left) FightWithBoth()
    {
        Ask<StartScenarioResponse>(MsgID.MsgStartScenario, new StartScenarioRequest { ScenarioId = 1 });
        Ask<CreateHeroResponse>(MsgID.MsgCreateHero, new CreateHeroRequest { HeroID = Rai, Nickname = "Second" });
        Ask<StartScenarioResponse>(MsgID.MsgStartScenario, new StartScenarioRequest { ScenarioId = 1 });
        var with = Send(new ClearScenarioRequest { ScenarioID = 1 });
        Ask<ChangeActiveHeroResponse>(MsgID.MsgChangeActiveHero, new ChangeActiveHeroRequest { HeroId = Sina });
        return (with, Send(new ClearScenarioRequest { ScenarioID = 1 }));
    }

    ItemPromotionRequest PromoteWhatASpiritWears()
    {
        Stack(Tables.ItemEquip.Collection[Daggers].m_uPromotionItemMaterialTIDRef, 99);
        var worn = Piece(Daggers, piece => (piece.Level, piece.PossessionIdx) = (Forge.TopLevel, 9));
        return new()
        {
            TargetItemIdx = worn, UseMaterialItemCount = Tables.ItemEquip.Collection[Daggers].m_iPromotionNeedValue,
        };
    }

    int ClearAfterTheTurn(int floor)
    {
        server.Act(player, Grow);
        Calendar.Now = new(2030, 1, 31, 23, 40, 0);
        var key = Ask<StartInfiniteTowerResponse>(MsgID.MsgStartInfiniteTower, new StartInfiniteTowerRequest { StageId = floor }).StartKey;
        Calendar.Now += TimeSpan.FromHours(1);
        Ask<InfiniteTowerInfoResponse>(MsgID.MsgInfiniteTowerInfo, new InfiniteTowerInfoRequest());
        return Ask<ClearInfiniteTowerResponse>(MsgID.MsgClearInfiniteTower,
            new ClearInfiniteTowerRequest { StageId = floor, StartKey = key })
            .InfiniteTowerInfoMap[1].LastClearStageId;
    }

    (int PaidWithSome, int Bought, ErrorCode Then) BuyTickets()
    {
        server.Act(player, Grow);
        var buy = new PurchaseBattleTicketRequest { BattleType = (int)BattleType.DUEL };
        var bought = 0;
        var garnet = Garnet();
        Send(buy);
        var paid = garnet - Garnet();
        while (bought < 20 && Buy() == ErrorCode.Ok)
            bought++;
        return (paid, bought, Buy());

        int Garnet() => server.Act(player, call => Wallet.Balance(call, MoneyType.CASH));

        ErrorCode Buy()
        {
            server.Act(player, call => Wallet.Pay(call, MoneyType.PVP_TICKET, Wallet.Balance(call, MoneyType.PVP_TICKET)));
            return Send(buy);
        }
    }

    int AskAgainAndAgain(int times)
    {
        server.Act(player, Grow);
        var guild = server.Act(player, call => StoredGuild.All(call).First(guild => !guild.IsFreeJoin && guild.Vacant > 0).Index);
        for (var i = 0; i < times; i++)
        {
            Ask<JoinGuildResponse>(MsgID.MsgJoinGuild, new JoinGuildRequest { GuildIdx = guild });
            Ask<CancelJoinGuildResponse>(MsgID.MsgCancelJoinGuild, new CancelJoinGuildRequest { GuildIdx = guild });
        }
        return server.Act(player, call => call.States.Of<MadeUpGuilds>().Intents.Count);
    }

    IEnumerable<int> Learn(int group)
    {
        player.Lesson = group;
        Send(new RefreshGoodsRequest { MoneyType = (int)MoneyType.STAMINA });
        return server.Act(player, call => call.User.ClearTutorialGroupList.ToList());
    }

    int SignInWith(int letters)
    {
        Player.Unknown(server.Port)
            .Ask<LoginResponse>(MsgID.MsgLogin, new LoginRequest { PlatformId = player.PlatformId, DeviceModel = new('a', letters) });
        return server.Act(player, call => call.Account.Replies.BeforeLogin.Request.Length);
    }

    ErrorCode Write(int letters) =>
        Send(new CustomerCenterEmailRequest { SenderEmailAddress = "sina@example.com", Body = new('a', letters) });

    int WriteAllDay()
    {
        for (var i = 0; i < 25; i++)
            Write(letters: 100);
        return Directory.GetFiles(server.Now.Letters).Length;
    }

    (RankGrade First, RankGrade Overtaken) BeOvertaken()
    {
        var places = Tables.Rank.Collection.Values.Max(rank => rank.m_iRankMin);
        server.Act(player, call => (Leagues.Of(call, BattleType.DUEL).Points, Leagues.Of(call, BattleType.DUEL).Total) = (5000, 50));
        var first = Rank();
        server.Act(player, call =>
        {
            for (var i = 0; i < places; i++)
                call.States.Put(1_000_000_000 + i, new Standings { In = { [BattleType.DUEL] = new() { Points = 6000, Total = 50 } } });
        });
        return (first, Rank());

        RankGrade Rank() => server.Act(player, call => Leagues.RankOf(call, BattleType.DUEL).m_eRankGrade);
    }

    /// <summary>Each of them befriends all made-up players and joins a guild, and never comes again.</summary>
    (int Friends, int Recommended, bool Gifts, string Guild) ComeAfterACrowd(int guests)
    {
        server.Act(player, Grow);
        var teaBreak = server.Act(player, call => StoredGuild.All(call).First(guild => guild.Name == "TeaBreak").Index);
        for (var i = 0; i < guests; i++)
            server.Act(server.Enter($"Guest{i}"), guest =>
            {
                foreach (var one in MadeUpPlayers.All(guest).Take(FriendRules.MostInList))
                    Friends.Request(guest, new()
                    {
                        RequestType = E_FRIEND_REQUEST_TYPE.FriendRequest, RequestList = { OtherHeroes.Name(one) },
                    });
                if (StoredGuild.Find(guest, teaBreak) is { Vacant: > 0 } guild)
                    guild.Admit(guest);
            });
        Calendar.Now += TimeSpan.FromDays(1.1);
        var newcomer = new Player(server.Port, player.PlatformId);

        var recommended = newcomer.Ask<FriendListResponse>(MsgID.MsgFriendList,
            new FriendListRequest { RecommandPageCount = 1 }).FriendListMap.Keys.ToHashSet();
        var madeUp = server.Act(player, MadeUpPlayers.Indexes);
        var friends = newcomer.Ask<FriendRequestResponse>(MsgID.MsgFriendRequest, new FriendRequestRequest
        {
            RequestType = E_FRIEND_REQUEST_TYPE.FriendRequest,
            RequestList = { madeUp.Take(FriendRules.MostInList).Select(hero => new CommonOtherHeroInfoBase { HeroIdx = hero }) },
        }).InstantFriendList;
        newcomer.Ask<RecommendGuildResponse>(MsgID.MsgRecommendGuild, new RecommendGuildRequest());
        newcomer.Ask<JoinGuildResponse>(MsgID.MsgJoinGuild, new JoinGuildRequest { GuildIdx = teaBreak });
        return (friends.Count, madeUp.Count(recommended.Contains), friends.All(friend => friend.IsReceiveable),
            server.Act(player, call => StoredGuild.Find(call, call.Hero.GuildIdx)?.Name ?? ""));
    }

    /// <returns>The highest level of a rival who was below.</returns>
    int BeatAll(int times)
    {
        server.Act(player, Grow);
        return server.Act(player, call =>
        {
            var below = MadeUpPlayers.All(call).FindAll(rival => MadeUpPlayers.Of(rival)!.Level <= call.Hero.Level);
            for (var i = 0; i < times * below.Count; i++)
                MadeUpPlayers.Train(below[i % below.Count], Stats.Of(call).IWarPoint);
            return below.Max(rival => MadeUpPlayers.Of(rival)!.Level);
        });
    }
}
