using Engine.Input;
using Game.App;
using Game.UI.Arena;
using Game.UI.Framework;
using Game.UI.Shop;
using Rules.Model;
using Rules.Tables;
using static Playthrough.Tests.SocialSteps;

namespace Playthrough.Tests;

public sealed class ShopWishTests : Journey
{
    const uint Skip = 200010007, OpenAll = 200010006, SeeBlessing = 208000037, Free = 208000010;
    const int AnyWishTicket = 10000401;

    static int Cash => VezDataManager.User.cash_point;

    static PopupUIType Top => VezUIManager.Instance.GetActivePopup();

    static List<GachaCardItem> Cards => [.. Person.Seen<GachaCardItem>()];

    internal static void Choose(Person player, uint offer) =>
        player.Click<ExtendedButton>($"offer {offer}", button => button.GetAbove<GachaItem>()?.Offer?.m_uID == offer);

    internal static void SkipTheStage(Person player)
    {
        player.WaitFor("the stage", () => Top == PopupUIType.GachaSkipPopupUI && !AutoFade.isFade);
        player.Watch(0.2f);
        player.Click(Skip);
        player.WaitFor("the end of the stage", () => Top != PopupUIType.GachaSkipPopupUI, 0.5f);
        player.WaitForServer();
    }

    static void OpenAllAndLeave(Person player)
    {
        player.Watch(0.5f);
        player.Do("Open");
        player.Read(Texts.Back);
        player.Watch(1);
        player.Click(Texts.Back);
        Assert.Equal(PopupUIType.LobbyGachaUI, Top);
    }

    static void Film(Person player, string name, params float[] pauses)
    {
        foreach (var pause in pauses)
        {
            player.Watch(pause);
            player.ShootNow(name);
        }
    }

    [Theory, MemberData(nameof(Languages))]
    public void Eleven_cards_are_drawn_blessed_and_turned(SystemLanguage language)
    {
        var player = Begin($"W{language}", CharacterConstant.SINA, language, "addcash 2300");
        var before = Hero.item_inventory.Count;
        player.Open("Gacha");
        player.Shoot("offers");
        Choose(player, 1);
        player.Click(Yes);
        player.WaitFor("the stage", () => Top == PopupUIType.GachaSkipPopupUI);
        player.Press(Key.Escape);
        Film(player, "stage", 0.9f, 0.6f, 0.7f, 1.1f, 0.5f);
        player.WaitFor("the cards", () => Cards.Count == 11);
        player.Press(Key.Enter); // in a hurry: it must not cost him the blessing
        player.Shoot("grades");
        var drawn = Hero.GachaGradelist.ConvertAll(card => card.GachaGradeType);
        Assert.Equal((1300, before), (Cash, Hero.item_inventory.Count));
        player.Press(Key.Escape);

        player.Do("Bless");
        player.Press(Key.Enter); // the blessing lies over the button
        Film(player, "blessing", 0.9f);
        player.WaitFor("the blessed cards", () => Cards.TrueForAll(card => card.IsBless));
        Film(player, "blessed", 1);
        player.Click(SeeBlessing);
        Film(player, "lifted", 0.9f);
        Assert.DoesNotContain(Cards, card => card.IsOpen || card.IsBless);
        player.Watch(1);
        player.Click(OpenAll);
        Film(player, "turned", 0.9f, 2.5f);
        var blessed = Cards.ConvertAll(card => card.Reward!.Grade);
        Assert.All(drawn.Zip(blessed), card => Assert.True(card.Second >= card.First));
        Assert.NotEqual(drawn, blessed);
        Assert.Equal((1100, before + 11), (Cash, Hero.item_inventory.Count));

        // Once more, without patience and without a blessing.
        player.Click("Again");
        player.Click(Yes);
        SkipTheStage(player);
        player.Read(208000019);
        player.Watch(GachaRules.SecondsToBless);
        Assert.False(Person.CanClick("Bless"));
        player.Click<GachaCardItem>("a card", card => !card.IsOpen);
        player.WaitFor("it to turn", () => Cards.Count(card => card.IsOpen) == 1);
        OpenAllAndLeave(player);
        Assert.Equal((100, before + 22, 220), (Cash, Hero.item_inventory.Count, Hero.gachaPointData[GachaPoint.EQUIP]));
        player.WaitFor("the title bar to follow", () => !Person.Sees("2,300"));
        player.Click(208000030);
        player.Shoot("chances");
        player.Press(Key.Escape);
        player.CompareWithFreshSignIn();
    }

    [Fact]
    public void A_blessing_that_comes_too_late_costs_nothing_and_the_cards_lead_to_the_bag()
    {
        var player = Begin("Late", "addcash 1200");
        player.Open("Gacha");
        Choose(player, 1);
        var boss = Tables.WorldBoss.Collection.Keys.First();
        WorldBossReceiveInvitePopupUI.Open(new() { HeroId = 1, NickName = "Pal", TemplateId = boss }); // behind the question
        player.Click(Yes);
        SkipTheStage(player);
        Assert.False(VezUIManager.Instance.FindActivePopupUI(PopupUIType.WorldBossReceiveInvite));
        var drawn = Hero.GachaGradelist.ConvertAll(card => card.GachaGradeType);

        server.Skip(TimeSpan.FromMinutes(2));
        player.Do("Bless");
        player.Read(208000103);
        player.Click(Yes);
        player.Do("Open");
        player.Read(Texts.Back);
        Assert.Equal(drawn, Cards.ConvertAll(card => card.Reward!.Grade));
        Assert.Equal(200, Cash);

        var shuffled = Cards;
        GachaResultModule.ShuffleCardItem(shuffled);
        Assert.True(shuffled[0] == Cards[0] && shuffled.ToHashSet().SetEquals(Cards));

        player.Watch(2);
        player.Shoot("open");
        player.Click("ToBag");
        player.WaitForPopup(PopupUIType.LobbyHeroInventory);
        player.Shoot("bag");
        player.Press(Key.Escape);
        player.WaitForPopup(PopupUIType.LobbyGachaUI);
        player.Shoot("back");
        player.CompareWithFreshSignIn();
    }

    [Fact]
    public void A_wish_that_was_paid_goes_on_after_the_game_has_died()
    {
        var player = Begin("Died", "addcash 1000");
        var before = Hero.costume_inventory.Count;
        player.Open("Gacha");
        player.Click(208000016);
        Choose(player, 5);
        player.Click(Yes);
        SkipTheStage(player);
        var drawn = Hero.GachaGradelist.ConvertAll(card => card.GachaGradeType);

        player.StartAgain();
        player.Read(208000028);
        player.Click(Yes);
        SkipTheStage(player);

        Assert.Equal(drawn, Cards.ConvertAll(card => card.Reward!.Grade));
        player.Do("Open");
        player.Watch(3);
        player.Shoot("costumes");
        Assert.False(Person.CanClick("Again"));
        player.Press(Key.Escape);
        Assert.Equal((PopupUIType.LobbyGachaUI, 0, before + 11), (Top, Cash, Hero.costume_inventory.Count));
        player.CompareWithFreshSignIn();
    }

    [Fact]
    public void A_wish_that_is_closed_by_the_end_of_a_season_leaves_the_lobby_free_and_its_cards_wait()
    {
        var player = Begin("Notice", "addcash 2000");
        player.Open("Gacha");
        Choose(player, 1);
        player.Click(Yes);
        SkipTheStage(player);
        var drawn = Hero.GachaGradelist.ConvertAll(card => card.GachaGradeType);

        VezUIManager.Instance.HideAllPopupUI();
        player.WaitFor("the lobby", () => Person.CanClick("WorldMap") && Person.CanClick("Menu"));
        player.Shoot("lobby");
        player.Open("Gacha");
        SkipTheStage(player);
        Assert.Equal(drawn, Cards.ConvertAll(card => card.Reward!.Grade));

        VezUIManager.Instance.HideAllPopupUI();
        player.Open("Gacha");
        player.Watch(1);
        Assert.Equal(PopupUIType.LobbyGachaUI, Top); // there is nothing left to fetch

        VezUIManager.Instance.HideAllPopupUI();
        VezNetworkManger.Web!.ReqGachaStore(1, GachaTicketType.MONEY); // its answer finds nobody at the cards
        player.Open("Gacha");
        SkipTheStage(player);
        Assert.Equal((11, 0), (Cards.Count, Cash));
        player.CompareWithFreshSignIn();
    }

    [Fact]
    public void Wishes_are_free_or_take_a_ticket_and_one_that_is_refused_leads_back()
    {
        var player = Begin("Free", $"addmaterial {AnyWishTicket}", "addgold 1000000");
        player.Open("Gacha");
        player.Click(208000017);
        player.Click(Free);
        player.Click(Yes);
        SkipTheStage(player);
        player.Do("Open");
        player.Watch(1.5f);
        player.Shoot("single");
        player.Press(Key.Enter);
        player.Read(208000101);
        player.Shoot("souls");

        var tickets = Hero.GetGachaTicket(GachaCategory.EQUIP, GachaType.SINGLE)!.Count;
        Choose(player, 10);
        player.Click("Ticket0");
        player.Shoot("ticket");
        player.Click(Yes);
        SkipTheStage(player);
        OpenAllAndLeave(player);
        Assert.Equal((tickets - 1, 1_000_000), (Hero.GetGachaTicket(GachaCategory.EQUIP, GachaType.SINGLE)!.Count, Hero.gold));

        // The game believes that the free wish has come back; the server doesn't.
        var free = Hero.GachaFreeData[12];
        Hero.GachaFreeData.Remove(12);
        player.Click(Free);
        player.Click(Yes);
        SkipTheStage(player);
        Assert.Equal(PopupUIType.LobbyGachaUI, Top);
        Hero.GachaFreeData[12] = free;

        for (var i = 0; i < 10; i++)
        {
            VezNetworkManger.Web!.ReqGachaStore(11, GachaTicketType.MONEY);
            player.WaitForServer();
        }
        player.Click(208010010);
        player.Shoot("bonus");
        player.Do("Exchange");
        var gifts = Tables.GachaBonus.FindContext(3)!.Tiers()[0].Gifts;
        Assert.All(gifts, gift => Assert.True(Person.Sees(TemplateExtension.GetPurchasePriceIconName(PurchaseItemType.MATERIAL, gift))));
        player.Click(Yes);
        Assert.EndsWith(" ×3", ShopBuyPopupUI.GetPackageProductStringBuilder(PurchaseItemType.MATERIAL, gifts.First(), 3));
        Assert.Equal(0, Hero.gachaPointData[GachaPoint.SOUL_STONE_AND_MATERIAL]);
        player.CompareWithFreshSignIn();
    }
}
