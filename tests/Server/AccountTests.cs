using OvrinProtocol;
using Protocol.Packets;
using Rules.Tables;

namespace Server.Tests;

/// <summary>From nobody to a player with a hero.</summary>
public sealed class AccountTests : IDisposable
{
    readonly TestServer server = new();

    public void Dispose() => server.Dispose();

    string NewAccount() => Player.Unknown(server.Port)
        .Ask<CreateAccountResponse>(MsgID.MsgCreateAccount, new CreateAccountRequest { PlatformCode = (int)PlatformCode.GUEST }).Platformid;

    ErrorCode? MakeHero(string account, string name, int kind = 2) => Player.Unknown(server.Port)
        .Send(MsgID.MsgCreateHero, new CreateHeroRequest { Platformid = account, HeroID = kind, Nickname = name }).Item2?.ErrorCode;

    [Fact]
    public void A_first_hero_is_armed_and_ready_after_the_login()
    {
        var account = NewAccount();
        Assert.Equal(ErrorCode.Ok, MakeHero(account, "Odessa"));

        var hero = new Player(server.Port, account).Login.UserInfo.HeroList.Single();
        var worn = hero.ItemInventory.Values.Select(item => Tables.ItemEquip.FindContext((uint)item.ItemId)!).ToArray();
        ItemEquipSlotType[] slots =
        [
            ItemEquipSlotType.WEAPON,
            ItemEquipSlotType.HELMET, ItemEquipSlotType.ARMOR, ItemEquipSlotType.GLOVES, ItemEquipSlotType.SHOES,
        ];
        Assert.Equal(slots, worn.Select(item => item.m_eEquipSlot).Order());
        Assert.All(worn, item => Assert.Equal(CharacterConstant.SINA, item.m_eCharacter));
        Assert.True(hero.StaminaRemainingTimeSec > 0);
        Assert.True(hero.DailyQuestRemainSec > 0);
        Assert.True(hero.WeeklyQuestRemainSec > 0);
        Assert.True(hero.MonthlyQuestRemainSec > 0);
        Assert.True(hero.AccessTimeExpireDateUtcSec > 0);
    }

    [Theory]
    [InlineData("sina", ErrorCode.DuplicatedNickname)]
    [InlineData("A", ErrorCode.InvalidNickName)]
    [InlineData("<b>x</b>", ErrorCode.InvalidNickName)]
    [InlineData("TheAdmin7", ErrorCode.InvalidNickName)]
    [InlineData("새벽별", ErrorCode.Ok)]
    public void A_name_is_checked_and_belongs_to_one(string name, ErrorCode answer)
    {
        MakeHero(NewAccount(), "Sina");
        server.StartAgain();

        Assert.Equal(answer, MakeHero(NewAccount(), name));
    }

    [Theory]
    [InlineData("KR", "KR")]
    [InlineData("<b>", null)]
    public void Others_see_the_flag_that_the_device_has_told_or_that_of_the_machine(string told, string? seen)
    {
        var account = Player.Unknown(server.Port).Ask<CreateAccountResponse>(MsgID.MsgCreateAccount,
            new CreateAccountRequest { PlatformCode = (int)PlatformCode.GUEST, CountryCode = told }).Platformid;
        MakeHero(account, "Sina");
        var sina = new Player(server.Port, account).Login.UserInfo.ActiveHeroIdx;
        var about = new CommonOtherHeroInfoRequest { OtherHeroInfo = new() { HeroIdx = sina } };
        Assert.Equal(seen ?? ThisDevice.Country,
            server.Enter("Rai").Ask<CommonOtherHeroInfoResponse>(MsgID.MsgCommonOtherHeroInfo, about).Otherhero.CountryCode);
    }

    [Fact]
    public void Who_only_knows_an_account_adds_no_hero_to_it()
    {
        var account = NewAccount();
        MakeHero(account, "Sina");

        Assert.Equal(ErrorCode.IncorrectSessionInfo, MakeHero(account, "Rai", kind: 3));
    }

    [Fact]
    public void Spent_stamina_comes_back_with_time()
    {
        var player = server.Enter("Sina");
        server.Act(player, call => call.Hero.Stamina = 3);
        RefreshGoodsResponse Ask() => player.Ask<RefreshGoodsResponse>(MsgID.MsgRefreshGoods,
            new RefreshGoodsRequest { MoneyType = (int)MoneyType.STAMINA });

        Assert.Equal(3, Ask().GoodsCount);
        Deeds.Calendar.Now += TimeSpan.FromSeconds(700); // two are due, and part of a third
        var reply = Ask();
        Assert.Equal(5, reply.GoodsCount);
        Assert.InRange(reply.GoodsRemainSec, 1, 300);
    }

    [Fact]
    public void A_guest_who_leaves_is_forgotten_and_his_name_is_free()
    {
        var account = NewAccount();
        MakeHero(account, "Sina");
        new Player(server.Port, account).Ask<LeaveGameResponse>(MsgID.MsgLeaveGame, new LeaveGameRequest());
        server.StartAgain();

        Assert.Equal(ErrorCode.IncorrectLogin,
            Player.Unknown(server.Port).Send(MsgID.MsgLogin, new LoginRequest { PlatformId = account }).Item2!.ErrorCode);
        Assert.Equal(ErrorCode.Ok, MakeHero(NewAccount(), "Sina"));
    }
}
