using Google.Protobuf;
using OvrinCommon;
using OvrinProtocol;
using Rules.Model;
using Rules.Tables;
using Server.Deeds;
using Server.MadeUp;
using Server.Social;
using static OvrinProtocol.E_FRIEND_REQUEST_TYPE;

namespace Server.Tests;

public sealed class SocialRuleTests : IDisposable
{
    readonly TestServer server = new();

    public void Dispose() => server.Dispose();

    static long IndexOf(Player player) => player.Login.UserInfo.ActiveHeroIdx;

    static CommonOtherHeroInfoBase Named(Player player) => new() { HeroIdx = IndexOf(player) };

    static ErrorCode Result(Player player, MsgID id, IMessage request) => player.Send(id, request).Item2!.ErrorCode;

    static ErrorCode Befriend(Player player, E_FRIEND_REQUEST_TYPE type, Player other) => player
        .Ask<FriendRequestResponse>(MsgID.MsgFriendRequest, new FriendRequestRequest { RequestType = type, RequestList = { Named(other) } })
        .FailErrorList.FirstOrDefault();

    static E_FRIEND_LIST_TYPE Relation(Player player, string name) =>
        player.Ask<FriendSearchResponse>(MsgID.MsgFriendSearch, new FriendSearchRequest { NickName = name }).FriendListType;

    [Fact]
    public void Only_who_was_asked_accepts_and_requests_that_cross_make_friends()
    {
        var sina = server.Enter("Sina");
        var rai = server.Enter("Rai");
        Assert.Equal(ErrorCode.FriendRequestError, Befriend(sina, FriendRequest, sina));
        Assert.Equal(ErrorCode.Ok, Befriend(sina, FriendRequest, rai));
        Assert.Equal(ErrorCode.FriendAcceptError, Befriend(sina, FriendAccept, rai));
        Assert.Equal(ErrorCode.FriendDeleteError, Befriend(rai, FriendDelete, sina));

        Assert.Equal(ErrorCode.Ok, Befriend(rai, FriendRequest, sina));

        Assert.Equal((E_FRIEND_LIST_TYPE.FriendList, E_FRIEND_LIST_TYPE.FriendList), (Relation(sina, "Rai"), Relation(rai, "Sina")));
        Assert.Equal(ErrorCode.FriendCancelError, Befriend(sina, FriendCancel, rai));
    }

    [Fact]
    public void A_gift_goes_once_a_day_whatever_the_two_try_and_grows_with_the_friendship()
    {
        var sina = server.Enter("Sina");
        var rai = server.Enter("Rai");
        Assert.Equal(0, Give());
        MakeUp();
        Assert.Equal((1, 200, 0), (Give(), Take(), Take()));
        Befriend(sina, FriendDelete, rai);
        MakeUp();
        Assert.Equal(0, Give());

        Calendar.Now += TimeSpan.FromDays(7.1);

        Assert.Equal((3, 600), (Give(), Take()));

        Calendar.Now += TimeSpan.FromDays(400);

        Assert.Equal((8, 1600), (Give(), Take())); // the last grade is kept

        void MakeUp() => Assert.Equal((ErrorCode.Ok, ErrorCode.Ok),
            (Befriend(sina, FriendRequest, rai), Befriend(rai, FriendAccept, sina)));

        int Give() => sina.Ask<FriendSendGoldResponse>(MsgID.MsgFriendSendGold,
            new FriendSendGoldRequest { RequestList = { Named(rai), Named(rai) } }).ObtainFriendPoint;

        int Take() => rai.Ask<FriendReceiveGoldResponse>(MsgID.MsgFriendReceiveGold,
            new FriendReceiveGoldRequest { RequestList = { Named(sina) } }).ObtainGold;
    }

    [Fact]
    public void Lists_and_days_have_their_limits()
    {
        var sina = server.Enter("Sina");
        var others = server.Act(sina, call => MadeUpPlayers.All(call).Select(OtherHeroes.Name).ToList());
        Assert.Empty(Change(FriendRequest, others[..30]));
        Assert.Equal([ErrorCode.MyFriendMaxError], Change(FriendRequest, others[30..31]));
        Assert.Equal([ErrorCode.FriendDeleteLimit], Change(FriendDelete, others[..6]));
        Assert.Equal([ErrorCode.FriendRequestDailyLimitExceed], Change(FriendRequest, others[30..31]));
        Calendar.Now += TimeSpan.FromDays(1);
        Assert.Empty(Change(FriendRequest, others[30..31]));

        IList<ErrorCode> Change(E_FRIEND_REQUEST_TYPE type, List<CommonOtherHeroInfoBase> heroes) =>
            sina.Ask<FriendRequestResponse>(MsgID.MsgFriendRequest, new FriendRequestRequest
            {
                RequestType = type, RequestList = { heroes },
            }).FailErrorList;
    }

    [Fact]
    public void Others_see_a_costume_in_the_colour_that_it_was_given()
    {
        const uint snowCoat = 221033002;
        var sheet = server.Act(server.Enter("Sina"), call =>
        {
            var coat = Bag.Put(call, Things.Costume(call, snowCoat));
            coat.CostumeColor = 3;
            call.Hero.EquippedCostumeList.Add(coat.CostumeIdx);
            return OtherHeroes.Describe(call);
        });
        Assert.Equal("Frost_3", new Rules.Model.OtherHeroInfo(sheet).GetOutfits()[OutfitSlot.Armor].TexturePath);
    }

    // ---- Guilds

    /// <summary>For whom guilds are open.</summary>
    Player Grown(string name)
    {
        var player = server.Enter(name);
        server.Act(player, call =>
        {
            Levels.RiseTo(call, (int)GuildLimitType.GUILD_BUTTON_OPEN_LEVEL);
            Outfitter.SetStory(call, (int)GuildLimitType.GUILD_BUTTON_OPEN_STAGE);
        });
        return player;
    }

    Player Rich(string name)
    {
        var player = Grown(name);
        server.Act(player, call => call.Hero.Gold = 1_000_000);
        return player;
    }

    static CreateGuildRequest Owls(bool isFreeJoin = true) =>
        new() { GuildName = "Owls", Arms = 1, IsFreeJoin = isFreeJoin };

    static long Found(Player master, bool isFreeJoin = true) =>
        master.Ask<CreateGuildResponse>(MsgID.MsgCreateGuild, Owls(isFreeJoin)).MyGuildInfo.GuildInfo.GuildIdx;

    static GUILD_JOIN_STATUS Join(Player player, long guild) =>
        player.Ask<JoinGuildResponse>(MsgID.MsgJoinGuild, new JoinGuildRequest { GuildIdx = guild }).JoinResult;

    static MyGuildInfo Own(Player player) =>
        player.Ask<GetMyGuildInfoResponse>(MsgID.MsgGetMyGuildInfo, new GetMyGuildInfoRequest()).MyGuildInfo;

    static ErrorCode Assign(Player by, Player member, GuildPosition position) => Result(by, MsgID.MsgGuildPositionAssignment,
        new GuildPositionAssignmentRequest { TargetHeroIdx = IndexOf(member), Position = (int)position });

    [Fact]
    public void Each_rank_has_its_rights()
    {
        var master = Rich("Master");
        var second = Rich("Second");
        var member = Rich("Member");
        var stranger = Rich("Stranger");
        var guild = Found(master);
        Join(second, guild);
        Join(member, guild);
        Assert.Equal(ErrorCode.Ok, Assign(master, second, GuildPosition.SECOND_MASTER));
        var kick = new KickGuildMemberRequest { TargetHeroIdx = IndexOf(member) };
        var refuseAll = new ManagementJoinWaitingUserRequest();
        var settings = new ModifyGuildSettingRequest { Notice = "Hoot, idiot", Arms = 2 };
        foreach (var (player, id, request, result) in (ReadOnlySpan<(Player, MsgID, IMessage, ErrorCode)>)
        [
            (stranger, MsgID.MsgKickGuildMember, kick, ErrorCode.DonotHaveGuild),
            (second, MsgID.MsgKickGuildMember, kick, ErrorCode.NotGuildMaster),
            (master, MsgID.MsgKickGuildMember, new KickGuildMemberRequest { TargetHeroIdx = IndexOf(master) }, ErrorCode.AlreadyJoinGuildOrDontFindHero),
            (second, MsgID.MsgGuildPositionAssignment, new GuildPositionAssignmentRequest { TargetHeroIdx = IndexOf(second) }, ErrorCode.NotGuildMaster),
            (member, MsgID.MsgManagementJoinWaitingUser, refuseAll, ErrorCode.NotGuildMasterOrSecondMaster),
            (second, MsgID.MsgManagementJoinWaitingUser, refuseAll, ErrorCode.Ok),
            (master, MsgID.MsgManagementJoinWaitingUser, new ManagementJoinWaitingUserRequest { IsAccept = true, TargetHeroIdx = IndexOf(stranger) },
                ErrorCode.AlreadyJoinGuildOrDontFindHero),
            (member, MsgID.MsgModifyGuildSetting, settings, ErrorCode.NotGuildMasterOrSecondMaster),
            (second, MsgID.MsgModifyGuildSetting, settings, ErrorCode.Ok),
            (master, MsgID.MsgModifyGuildSetting, new ModifyGuildSettingRequest { Arms = 24 }, ErrorCode.NotEnoughGuildLevelForChangeArms),
            (master, MsgID.MsgModifyGuildSetting, new ModifyGuildSettingRequest { Arms = 1, Notice = new('o', 101) }, ErrorCode.CannotUseGuildContents),
            (second, MsgID.MsgBreakGuild, new BreakGuildRequest(), ErrorCode.NotGuildMaster),
            (master, MsgID.MsgBreakGuild, new BreakGuildRequest(), ErrorCode.CanNotBreakRemainMember),
            (master, MsgID.MsgLeaveGuild, new LeaveGuildRequest(), ErrorCode.DoNotLeaveGuildMaster),
            (member, MsgID.MsgBuyGuildShopItem, new BuyGuildShopItemRequest { ItemId = 1 }, ErrorCode.NotEnoughGuildCoin),
            (member, MsgID.MsgBuyGuildShopItem, new BuyGuildShopItemRequest { ItemId = 8 }, ErrorCode.NotEnoughGuildLevel),
            (member, MsgID.MsgLeaveGuild, new LeaveGuildRequest(), ErrorCode.Ok),
            (member, MsgID.MsgJoinGuild, new JoinGuildRequest { GuildIdx = guild }, ErrorCode.GuildJoinPenaltyRemain),
            (stranger, MsgID.MsgCreateGuild, new CreateGuildRequest { GuildName = "<b>", Arms = 1 }, ErrorCode.OutOfRangeGuildName),
        ])
            Assert.Equal((id, result), (id, Result(player, id, request)));
        Assert.True(Own(master).GuildInfo is { Notice: "Hoot, *****", Arms: 1, IsFreeJoin: true, Vacant: 18 });
    }

    [Fact]
    public async Task Of_two_at_once_one_gets_the_name_and_one_the_last_place()
    {
        Player[] founders = [Rich("Sina"), Rich("Rai")], late = [Rich("Tooth"), Rich("Wise")];
        var founded = await Task.WhenAll(founders.Select(player => Task.Run(() => Result(player, MsgID.MsgCreateGuild, Owls()))));
        Assert.Equal([ErrorCode.Ok, ErrorCode.DuplicatedGuildName], founded.Order());
        Assert.Equal([970_000, 1_000_000], founders.Select(player => server.Act(player, call => call.Hero.Gold)).Order());
        var master = founders[Array.IndexOf(founded, ErrorCode.Ok)];
        var guild = Own(master).GuildInfo.GuildIdx;
        for (var i = 0; i < 18; i++)
            Join(Grown($"Owl{i}"), guild);

        var joined = await Task.WhenAll(late.Select(player => Task.Run(() => Join(player, guild))));

        Assert.Equal([GUILD_JOIN_STATUS.Success, GUILD_JOIN_STATUS.Decline], joined.Order());
        Assert.Equal(joined.Select(result => result == GUILD_JOIN_STATUS.Success ? guild : 0),
            late.Select(player => server.Act(player, call => call.Hero.GuildIdx)));
        Assert.Equal(0, Own(master).GuildInfo.Vacant);
    }

    [Fact]
    public void Who_is_let_in_waits_nowhere_else_and_hears_the_guild_until_sent_away()
    {
        var master = Rich("Master");
        var sina = Rich("Sina");
        var guild = Found(master, isFreeJoin: false);
        var lanterns = sina.Ask<SearchGuildResponse>(MsgID.MsgSearchGuild, new SearchGuildRequest { GuildName = "lanterns" }).ResultGuild;
        Assert.Equal((GUILD_JOIN_STATUS.Waiting, GUILD_JOIN_STATUS.Waiting, ""),
            (Join(sina, guild), Join(sina, lanterns.GuildIdx), lanterns.Notice));
        using Chatter masters = new(master), hers = new(sina);

        master.Ask<ManagementJoinWaitingUserResponse>(MsgID.MsgManagementJoinWaitingUser,
            new ManagementJoinWaitingUserRequest { IsAccept = true, TargetHeroIdx = IndexOf(sina) });
        Assert.Equal(guild, hers.Hear<TCP_CH_GUILD_INTERACTION>(MsgID.MsgGuildJoin).GuildIdx);
        masters.Say(MsgID.MsgGuildChatting, new GuildChatting { Message = "Welcome", Sendername = "Sina" });
        Assert.Equal("Master", hers.Hear<GuildChatting>(MsgID.MsgGuildChatting).Sendername);

        master.Ask<KickGuildMemberResponse>(MsgID.MsgKickGuildMember, new KickGuildMemberRequest { TargetHeroIdx = IndexOf(sina) });
        hers.Hear<TCP_CH_GUILD_INTERACTION>(MsgID.MsgGuildMemberExpelled);
        masters.Say(MsgID.MsgGuildChatting, new GuildChatting { Message = "Secret" });
        masters.Say(MsgID.MsgPublicChatting, new PublicChatting { Message = "Open" });
        Assert.Equal("Open", hers.Hear<PublicChatting>(MsgID.MsgPublicChatting).Message);
        Assert.Empty(sina.Ask<RecommendGuildResponse>(MsgID.MsgRecommendGuild, new RecommendGuildRequest()).JoinWaitingGuild);

        Join(sina, lanterns.GuildIdx);
        Calendar.Now += TimeSpan.FromMinutes(1.1);
        sina.Ask<CreateHeroResponse>(MsgID.MsgCreateHero, new CreateHeroRequest
        {
            HeroID = (int)CharacterConstant.RAI, Nickname = "Meanwhile",
        });
        hers.Say(MsgID.MsgChattingChangeCharacter, new ChattingChangeCharacter());
        hers.Say(MsgID.MsgPublicChatting, new PublicChatting { Message = "Here" });
        Assert.Equal("Meanwhile", hers.Hear<PublicChatting>(MsgID.MsgPublicChatting).SenderNickname);
        MadeUpGuilds.Act(server.Now);
        Assert.Equal(lanterns.GuildIdx, hers.Hear<TCP_CH_GUILD_INTERACTION>(MsgID.MsgGuildJoin).GuildIdx);
        sina.Ask<ChangeActiveHeroResponse>(MsgID.MsgChangeActiveHero,
            new ChangeActiveHeroRequest { HeroId = (int)CharacterConstant.RESIAK });
        Assert.Equal("Lanterns", Own(sina).GuildInfo.GuildName);
    }

    [Fact]
    public void A_day_in_the_guild_pays_once_and_the_next_begins_anew()
    {
        var master = Rich("Master");
        var guild = Found(master);
        server.Act(master, call => StoredGuild.Find(call, guild)!.Exp = 995);
        Assert.Equal((ErrorCode.Ok, ErrorCode.AlreadyAttended, ErrorCode.AlreadyReceivedReward), (Attend(), Attend(), Reward()));
        Assert.True(master.Ask<GuildDonationResponse>(MsgID.MsgGuildDonation,
            new GuildDonationRequest()) is { IsGuildLevelUp: true, GuildExp: 5, DonationStep: 1 });

        Calendar.Now += TimeSpan.FromDays(1);

        var own = Own(master);
        Assert.True(own is { DonationStep: 0, AttendaceRewardAvailable: true, TodayAttendanceCount: 0 });
        Assert.Equal((1, 2), (own.GuildInfo.AttendanceCount, own.GuildInfo.Level));
        Assert.Equal((ErrorCode.Ok, ErrorCode.AlreadyReceivedReward, ErrorCode.Ok), (Reward(), Reward(), Attend()));

        ErrorCode Attend() => Result(master, MsgID.MsgGuildAttendance, new GuildAttendanceReqeust());

        ErrorCode Reward() => Result(master, MsgID.MsgGetGuildAttendanceReward, new GetGuildAttendanceRewardRequest());
    }

    [Fact]
    public void Who_gives_every_day_sees_what_the_highest_levels_open_within_a_year()
    {
        var master = Rich("Master");
        var guild = Found(master);
        server.Act(master, call =>
        {
            foreach (var knocker in MadeUpPlayers.All(call).Where(player => player.Hero.GuildIdx == 0).Take(3))
                StoredGuild.Find(call, guild)!.Admit(knocker);
        });
        var days = 0;
        int DaysUntil(int level)
        {
            for (; Own(master).GuildInfo.Level < level; days++, Calendar.Now += TimeSpan.FromDays(1))
            {
                server.Act(master, call =>
                {
                    Wallet.Earn(call, MoneyType.GOLD, 110_000);
                    Wallet.Earn(call, MoneyType.CASH, 100);
                });
                for (var step = 1; step <= 3; step++)
                    Assert.Equal(ErrorCode.Ok, Result(master, MsgID.MsgGuildDonation, new GuildDonationRequest()));
            }
            return days;
        }

        Assert.InRange(DaysUntil(5), 7, 21);
        Assert.InRange(DaysUntil(11), 40, 80);
        Assert.InRange(DaysUntil(20), 180, 365);
    }

    [Fact]
    public void A_master_who_leaves_the_game_leaves_a_guild_that_works_and_no_ghost_among_friends()
    {
        var master = Rich("Master");
        var sina = Rich("Sina");
        Join(sina, Found(master));
        Befriend(master, FriendRequest, sina);
        Befriend(sina, FriendAccept, master);

        server.Act(master, call =>
        {
            call.Pass(Web.Moment.Leaving);
            server.Now.Accounts.Delete(call.Account);
        });

        Assert.True(Own(sina) is { GuildPosition: (int)GuildPosition.MASTER, GuildInfo.MasterName: "Sina" });
        Assert.Empty(server.Act(sina, call => call.State<Friendships>().Friends));
    }
}
