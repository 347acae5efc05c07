/*
 * Plays the game against a FickleServer that is given the address of the local server and offers
 * its own as Service, so that one chosen kind of request can go wrong. A test names that request
 * in Unwelcome or Unanswered before the step that sends it, then clicks on as a player would and
 * checks that he gets out, or that nothing is lost or paid twice. Mishaps tells whether the
 * request has been hit; it keeps adding up within a test, so loops compare it with its earlier
 * value.
 */
using Engine.Input;
using Game.App;
using Game.Net;
using Game.UI.Framework;
using Game.UI.Shop;
using OvrinProtocol;
using Rules.Tables;

namespace Playthrough.Tests;

/// <summary>Requests after which a screen or a scene waits, refused without a word or left unanswered.</summary>
public sealed class RefusalTests : StoryJourney
{
    FickleServer? fickle;

    /// <summary>
    /// Made at first use, by Service or by a test that sets it up before Begin; both must get the
    /// same one, or the game would talk to a server that refuses nothing.
    /// </summary>
    FickleServer Fickle => fickle ??= new(server.Address, seed: 1, static _ => { });

    private protected override string Service => Fickle.Address;

    public override void Dispose()
    {
        // Goes before the base class cleans up, since it was built on the address of server.
        fickle?.Dispose();
        base.Dispose();
    }

    /// <summary>
    /// One player fights all the battles in turn, so each way starts from the lobby that the round
    /// before has reached.
    /// </summary>
    [Fact]
    public void Every_kind_of_battle_has_a_way_out_when_its_result_is_refused()
    {
        var player = Begin("Victor", "setlevel 60", "setstory 15", "setzarn 50", "wear 6");
        using var diary = new Diary();
        var monkey = new Monkey(player, diary, seed: 1);
        foreach (var (result, way) in new (MsgID, string[])[]
        {
            (MsgID.MsgClearScenario, ["WorldMap", "Story", "Start"]),
            (MsgID.MsgClearZarn, ["WorldMap", "Zarn", "Illusions", "Stage_1", "Start"]),
            (MsgID.MsgClearRaid, ["Challenges", "Raids", "Enter", "Start"]),
            (MsgID.MsgClearDailyInvasion, ["Challenges", "Rifts", "Start"]),
            (MsgID.MsgClearInfiniteTower, ["Challenges", "Towers", "Silrum", "Start"]),
            (MsgID.MsgEndDuel, ["Arena", "Duel", "Btn_1"]),
            (MsgID.MsgClearReverseStory, ["WorldMap", "Reverse", "Chapter_1", "Stage_1", "Start"]),
        })
        {
            (Fickle.Unwelcome, var before) = (result, Fickle.Mishaps);
            // The battle is over once a refusal is added to those of earlier rounds: with 2
            // before, it takes the third. A comparison with zero would end the second battle at
            // once.
            player.GoAndFight(way, () => Fickle.Mishaps > before);
            player.Watch(5);
            // There is no assertion after this: the test rests on the monkey finding its way back.
            monkey.GoToLobby();
        }
    }

    [Fact]
    public void A_disk_that_is_full_for_a_while_costs_no_victory()
    {
        const uint diskFull = 254010901;
        var player = Begin("Winner", "setlevel 60", "setstory 15", "setzarn 50", "wear 6");
        (Fickle.Unwelcome, Fickle.UnwelcomeCode) = (MsgID.MsgClearZarn, ErrorCode.Dberror);
        // Nothing has gone wrong yet in this test, so the first mishap is the refused victory.
        player.GoAndFight(["WorldMap", "Zarn", "Illusions", "Stage_1", "Start"], () => Fickle.Mishaps > 0);
        player.Read(diskFull);
        player.Shoot("full");
        player.Click(Confirm);
        // Confirm is the only click between the message and this result, so it has to come from
        // the battle already won.
        player.WaitFor("the result", () => Person.CanClick("ToZarn"));
        player.Shoot("paid");
        player.CompareWithFreshSignIn();
    }

    [Fact]
    public void Cards_that_were_not_handed_out_come_before_the_next_wish()
    {
        const uint cardsFirst = 208000104;
        // Enough for both wishes: 100 is left after the first, nothing after the second.
        var player = Begin("Wisher", "addcash 1100");
        player.Open("Gacha");
        ShopWishTests.Choose(player, 1);
        player.Click(Confirm);
        ShopWishTests.SkipTheStage(player);
        // Set only now, when the wish is paid, so that just the handing out of its cards is
        // refused.
        Fickle.Unwelcome = MsgID.MsgGachaRewardGet;
        player.Do("Open");
        Fickle.Unwelcome = null;

        // This choice must not become a wish yet: the game answers with the words about the cards
        // still owed, and Confirm leads to those.
        ShopWishTests.Choose(player, 2);
        player.Read(cardsFirst);
        player.Shoot("first");
        player.Click(Confirm);
        ShopWishTests.SkipTheStage(player);
        player.Do("Open");
        player.Read(Texts.Back);
        player.Watch(1);
        player.Click(Texts.Back);
        // Still 100, so the second choice has cost nothing so far; the same choice below is the
        // one that is paid.
        Assert.Equal(100, VezDataManager.User.cash_point);

        ShopWishTests.Choose(player, 2);
        player.Click(Confirm);
        ShopWishTests.SkipTheStage(player);
        Assert.Equal(0, VezDataManager.User.cash_point);
        player.CompareWithFreshSignIn();
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void With_a_server_that_does_not_keep_the_reverse_story_it_is_played_for_nothing(bool hangsUp)
    {
        const uint rewards = 145200000;
        // Two ways not to keep the story: silence, with a count that won't run out, or a refusal
        // with the code Unknown. Either is set before Begin, so it holds from the sign-in on.
        if (hangsUp)
            Fickle.Unanswered = (MsgID.MsgReverseStoryInfo, int.MaxValue);
        else
            (Fickle.Unwelcome, Fickle.UnwelcomeCode) = (MsgID.MsgReverseStoryInfo, ErrorCode.Unknown);
        var player = Begin("Nobody", "setstory 7", "setzarn 1", "setlevel 50", "wear 5");
        var gold = VezDataManager.Hero.gold;
        var stamina = VezDataManager.Hero.stamina;
        foreach (var button in (string[])["WorldMap", "Reverse", "Chapter_1", "Stage_1"])
            player.Click(button);
        player.WaitForServer();
        player.Shoot("card");
        Assert.False(Person.Sees(TemplateExtension.GetText(rewards)));
        player.Click("Start");
        player.WaitForScene(SceneType.ReverseStoryScene);
        var start = Fighter.Transform.Position;
        player.Click("Skip");
        // Drag can touch ControlArea only when nothing lies over its middle, so the popups have to
        // be gone first.
        player.WaitForPopup(PopupUIType.None);
        player.Drag("ControlArea", 80);
        // A hero who has moved shows that the stage is really being played, and not just loaded.
        Assert.NotEqual(start, Fighter.Transform.Position);
        FightUntil(player, "the world map", () => VezUIManager.Instance.FindActivePopupUI(PopupUIType.LobbyWorldUI));
        // Both are as they were before the stage: no stamina taken, no gold earned.
        Assert.Equal((gold, stamina), (VezDataManager.Hero.gold, VezDataManager.Hero.stamina));
    }

    [Fact]
    public void A_defeat_has_a_way_out_whatever_is_refused()
    {
        var player = Begin("Loser", "setlevel 60", "setstory 15", "setzarn 50", "addcash 500");
        using var diary = new Diary();
        var monkey = new Monkey(player, diary, seed: 1);
        string[] raid = ["Challenges", "Raids", "Enter", "Start"];
        foreach (var (request, way) in new (MsgID, string[])[]
        {
            (MsgID.MsgFirstFailReward, raid), (MsgID.MsgContentsClearFail, raid), (MsgID.MsgRebirth, raid),
            (MsgID.MsgClearFailInfiniteTower, ["Challenges", "Towers", "Silrum", "Start"]),
        })
        {
            (Fickle.Unwelcome, var before) = (request, Fickle.Mishaps);
            // Unlike in the test of victories, this stops as soon as the hero can attack; the
            // defeat is brought about by Fall.
            player.GoAndFight(way, () => Person.CanClick("Attack"));
            Fall(player);
            // This request is sent only if the player asks to rise; the others come with the
            // defeat itself.
            if (request == MsgID.MsgRebirth)
                AskToRise(player);
            monkey.GoToLobby();
            // GoAndFight did not wait for a refusal here, so without this check a request that is
            // never sent would pass unnoticed.
            Assert.True(Fickle.Mishaps > before, $"{request} was never asked");
        }
    }

    /// <summary>
    /// After one lost reply the game gets its cards by itself; after MaxTryCount it gives up, and
    /// the cards have to be found after a new start.
    /// </summary>
    [Theory]
    [InlineData(1)]
    [InlineData(ZarnHttpRequest.MaxTryCount)]
    public void A_wish_whose_reply_is_lost_is_paid_once_and_brings_its_cards(int times)
    {
        const uint StillToOpen = 208000028;
        var player = Begin("Wisher", "addcash 2500");
        var before = VezDataManager.Hero.item_inventory.Count;
        Fickle.Unanswered = (MsgID.MsgGachaStore, times);
        player.Open("Gacha");
        // Found by the offer it belongs to, the one with m_uID 1, rather than by an object's name.
        player.Click<ExtendedButton>("eleven cards", button => button.GetAbove<GachaItem>()?.Offer?.m_uID == 1);
        player.Click(Confirm);
        player.WaitFor("the wish", () => Fickle.Mishaps > 0);
        if (times == ZarnHttpRequest.MaxTryCount)
        {
            player.Read(ConnectionFailure);
            player.StartAgain();
            player.Read(StillToOpen);
            player.Click(Confirm);
        }
        player.WaitFor("the cards", () => Person.Seen<GachaCardItem>().Count() == 11);
        player.Do("Open");
        player.Read(Texts.Back);
        player.Watch(1);
        player.Click(Texts.Back);
        // 2500 less one price of 1000 is 1500; a wish paid twice would leave 500. Mishaps is 1 in
        // both cases, so it does not count each lost try.
        Assert.Equal((1, 1500, before + 11), (Fickle.Mishaps, VezDataManager.User.cash_point, VezDataManager.Hero.item_inventory.Count));
        player.CompareWithFreshSignIn();
    }

    [Fact]
    public void Cards_that_are_refused_once_come_with_the_next_visit()
    {
        var player = Begin("Wisher", "addcash 2500");
        var before = VezDataManager.Hero.item_inventory.Count;
        Fickle.Unwelcome = MsgID.MsgGachaRewardGet;
        player.Open("Gacha");
        player.Click<ExtendedButton>("eleven cards", button => button.GetAbove<GachaItem>()?.Offer?.m_uID == 1);
        player.Click(Confirm);
        player.WaitFor("the cards", () => Person.Seen<GachaCardItem>().Count() == 11);
        player.Do("Open");
        player.WaitForPopup(PopupUIType.LobbyGachaUI);
        // Lifted before the shop is left, so that the next visit can fetch what this one was
        // refused.
        Fickle.Unwelcome = null;
        player.Press(Key.Escape);
        player.WaitForPopup(PopupUIType.None);
        player.Open("Gacha");
        player.WaitFor("the cards again", () => Person.Seen<GachaCardItem>().Count() == 11);
        // Counted while the cards lie there unopened for the second time: the eleven items are in
        // the inventory without another click on Open.
        Assert.Equal(before + 11, VezDataManager.Hero.item_inventory.Count);
    }

    [Fact]
    public void After_an_offer_whose_shop_does_not_answer_the_shop_opens_as_ever()
    {
        var player = Begin("Buyer", "addcash 50");
        var offer = VezDataManager.GameData.m_dicBannerInfo.Values.First(banner => banner.m_eBannerType == BannerType.PRODUCT);
        player.Read(offer.m_uBannerStringTIDRef);
        Fickle.Unwelcome = MsgID.MsgEnterPurchaseShop;
        player.Click(offer.m_uBannerStringTIDRef);
        player.WaitForServer();
        // One refusal and no popup: the click did reach the server, and no half-opened shop stays
        // behind.
        Assert.Equal((1, PopupUIType.None), (Fickle.Mishaps, VezUIManager.Instance.GetActivePopup()));
        Fickle.Unwelcome = null;
        player.Click("Shops");
        player.Click("Shop_Nomal");
        player.WaitForPopup(PopupUIType.LobbyShopNormalPopupUI);
        player.Shoot("shop");
    }

    [Fact]
    public void A_veteran_comes_to_the_lobby_without_the_list_of_his_lessons()
    {
        var player = Begin("Veteran");
        // Begin has run with the list still served, so only the start that follows goes without
        // it.
        Fickle.Unwelcome = MsgID.MsgTutorialClearList;

        player.StartAgain();

        Assert.True(VezTutorialManager.Instance.IsCompleteTutorialGroup((int)eGroupDefine.Force));
    }
}
