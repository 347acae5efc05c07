using Google.Protobuf;
using OvrinCommon;
using OvrinProtocol;
using Rules.Model;
using Rules.Tables;
using Server.Deeds;
using Server.Shop;
using Server.Web;

namespace Server.Tests;

public sealed class ShopRuleTests : IDisposable
{
    const int ElevenOfGear = 1, FreeGear = 4;

    readonly TestServer server = new();
    readonly Player player;

    public ShopRuleTests()
    {
        Calendar.Now = new(2030, 1, 9, 10, 0, 0); // no hot time
        player = server.Enter("Sina");
    }

    public void Dispose() => server.Dispose();

    ErrorCode Result(MsgID id, IMessage request) => player.Send(id, request).Item2!.ErrorCode;

    ErrorCode Buy(uint product) =>
        Result(MsgID.MsgPurchaseShop, new PurchaseShopRequest { ShopProductTemplateId = product });

    ErrorCode Claim(uint product, bool atOnce = false) =>
        Result(MsgID.MsgRequireSubscriptionProduct, new RequireSubscriptionProductReuqest
        {
            ShopProductTemplateId = product, RecvImmediately = atOnce,
        });

    ErrorCode Wish(int offer, GachaTicketType payment = GachaTicketType.MONEY) =>
        Result(MsgID.MsgGachaStore, new GachaStoreRequest { GachaStoreID = offer, GachaType = (int)payment });

    ErrorCode Bless() => Result(MsgID.MsgGachaBless, new GachaBlessRequest());

    ErrorCode Take() => Result(MsgID.MsgGachaRewardGet, new GachaRewardGetRequest());

    int Cash
    {
        get => server.Act(player, call => call.User.CashPoint);
        set => server.Act(player, call => call.User.CashPoint = value);
    }

    int Gear => server.Act(player, call => call.Hero.ItemInventory.Count);

    [Fact]
    public void Price_limit_and_ceiling_are_the_servers()
    {
        Assert.Equal((ErrorCode.CashShortage, Refusal.Silently, ErrorCode.NotSoldAnymore), (Buy(301), Buy(202), Buy(9999)));
        Cash = 100;
        server.Act(player, call => call.Hero.Gold = 999_999_999 - 20_000);
        Assert.Equal(Refusal.Silently, Buy(301));
        server.Act(player, call => call.Hero.Gold = 0);
        Assert.Equal((ErrorCode.Ok, ErrorCode.BuyCountLimit), (Buy(104), Buy(104)));
        Calendar.Now += TimeSpan.FromDays(1);
        Assert.Equal((ErrorCode.Ok, 80), (Buy(104), Cash));
    }

    [Fact]
    public void A_subscription_gives_once_a_day_and_can_be_bought_again_when_it_has_given_all()
    {
        Assert.Equal(Refusal.Silently, Claim(801));
        Cash = 300;
        var told = Assert.Single(player.Ask<PurchaseShopResponse>(MsgID.MsgPurchaseShop,
            new PurchaseShopRequest { ShopProductTemplateId = 801 }).RewardList);
        var state = SpecialShop.Parser.ParseFrom(told.Data).SubscriptionProductData;
        Assert.Equal(((int)RewardType.SPECIAL_SHOP, 801u, true), (told.RewardType, state.ShopProductTemplateId, state.ProductsImmediately));
        Assert.Equal(ErrorCode.BuyCountLimit, Buy(801));
        Assert.Equal((ErrorCode.Ok, Refusal.Silently), (Claim(801, atOnce: true), Claim(801, atOnce: true)));
        for (var day = 0; day < 30; day++)
        {
            Assert.Equal((ErrorCode.Ok, Refusal.Silently), (Claim(801), Claim(801)));
            Calendar.Now += TimeSpan.FromDays(2);
        }
        Assert.Equal((Refusal.Silently, 460), (Claim(801), Cash));
        Assert.Equal(ErrorCode.Ok, Buy(801));
    }

    [Fact]
    public void What_comes_with_growing_waits_for_its_levels_and_comes_only_once()
    {
        Assert.Equal((ErrorCode.Ok, Refusal.Silently), (Buy(1002), Claim(1002)));
        server.Act(player, call => call.Hero.Level = 60);
        Assert.Equal(6, Enumerable.Range(0, 8).Count(_ => Claim(1002) == ErrorCode.Ok));
        Assert.Equal(ErrorCode.BuyCountLimit, Buy(1002));
    }

    [Fact]
    public void What_an_account_can_buy_once_is_there_for_all_its_heroes()
    {
        Cash = 500;
        Assert.Equal(ErrorCode.Ok, Buy(1101));
        server.Act(player, call =>
        {
            Login.Heroes.Add(call, CharacterConstant.RESIAK, "Other");
            call.User.MasterLevel = 5;
        });
        Assert.Equal((ErrorCode.BuyCountLimit, ErrorCode.Ok, Refusal.Silently), (Buy(1101), Claim(1101), Claim(1101)));
    }

    [Fact]
    public void A_wish_that_was_paid_is_neither_lost_nor_given_twice()
    {
        var before = Gear;
        Assert.Equal((Refusal.Silently, ErrorCode.YouCanNotGiveBlessings), (Take(), Bless()));
        Cash = 1100;
        Assert.Equal((ErrorCode.Ok, ErrorCode.ThereIsGachatoReceive, ErrorCode.CashShortage),
            (Wish(ElevenOfGear), Wish(ElevenOfGear), Bless()));
        Cash = 200;
        Calendar.Now += TimeSpan.FromMinutes(1);
        server.StartAgain();
        var back = new Player(server.Port, player.PlatformId);
        ErrorCode Send(MsgID id, IMessage request) => back.Send(id, request).Item2!.ErrorCode;

        Assert.Equal(ErrorCode.YouCanNotGiveBlessings, Send(MsgID.MsgGachaBless, new GachaBlessRequest()));
        Assert.Equal(ErrorCode.Ok, Send(MsgID.MsgGachaRewardGet, new GachaRewardGetRequest()));
        Assert.Equal(Refusal.Silently, Send(MsgID.MsgGachaRewardGet, new GachaRewardGetRequest()));
        Assert.Equal((before + 11, 200), (Gear, Cash));
    }

    [Fact]
    public void No_wish_is_had_for_nothing_or_without_room()
    {
        Assert.Equal(Refusal.Silently, Wish(ElevenOfGear, GachaTicketType.FREE));
        Assert.Equal(ErrorCode.NotEnoughMaterial, Wish(ElevenOfGear, GachaTicketType.CHOICE));
        Assert.Equal((ErrorCode.GachaTypeUnknown, ErrorCode.GachaTypeUnknown), (Wish(ElevenOfGear, GachaTicketType.NONE), Wish(99)));
        Assert.Equal(Refusal.Silently, Result(MsgID.MsgGachaBonusGet, new GachaBonusGetRequest { GachaBonusTemplateID = 1 }));
        Assert.Equal((ErrorCode.Ok, Refusal.Silently), (Wish(FreeGear, GachaTicketType.FREE), Wish(FreeGear, GachaTicketType.FREE)));
        Calendar.Now += TimeSpan.FromDays(1) - TimeSpan.FromSeconds(5); // the game's clock may be ahead
        Assert.Equal(ErrorCode.Ok, Wish(FreeGear, GachaTicketType.FREE));

        Cash = 1000;
        server.Act(player, call => call.Hero.EquipInventoryCount = call.Hero.ItemInventory.Count + 10);
        Assert.Equal((Refusal.Silently, 1000), (Wish(ElevenOfGear), Cash));
    }

    /// <summary>The shares are those of the table's rows, and what the article tells players.</summary>
    [Theory]
    [InlineData(1, 10_000, "90.0 10.0")]
    [InlineData(3, 10_000, "75.0 25.0")]
    [InlineData(5, 10_000, "76.2 19.0 4.8")]
    public void Grades_come_as_often_as_their_chances_say(uint offer, int draws, string percents)
    {
        var row = Tables.GachaStore.Collection[offer];
        var counts = server.Act(player, call => Enumerable.Range(0, draws)
            .Select(_ => Rewards.GradeOf(Wishes.DrawCard(call, row)))
            .CountBy(grade => grade).OrderBy(grade => grade.Key).Select(grade => grade.Value).ToList());

        Assert.Equal(percents.Split(' ').Length, counts.Count);
        foreach (var (percent, count) in percents.Split(' ').Zip(counts))
        {
            var share = double.Parse(percent, System.Globalization.CultureInfo.InvariantCulture) / 100;
            Assert.Equal(draws * share, count, tolerance: 4 * Math.Sqrt(draws * share * (1 - share)));
            Assert.All(["en", "ko"], language => Assert.Contains($" {percent}%", Content.Load<string>($"Pages/Articles/{language}/5")));
        }
    }
}
