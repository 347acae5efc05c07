using Engine.Input;
using Engine.UI;
using Game.App;
using Game.UI.Framework;
using Game.UI.Lobby;
using Game.UI.Shop;
using Rules.Model;
using Rules.Tables;
using static Playthrough.Tests.SocialSteps;

namespace Playthrough.Tests;

public sealed class ShopTests : Journey
{
    const uint Subscribed = 200020057;

    static int Cash => VezDataManager.User.cash_point;

    static void OpenShop(Person player, string button)
    {
        VezUIManager.Instance.HideAllPopupUI();
        player.Watch(0.5f);
        player.Click("Shops");
        player.Watch(0.5f);
        player.Do(button);
    }

    static void Tab(Person player, ShopTapType tab) =>
        player.Click(Tables.Shop.GetShopTapInfo(tab)!.m_uNameStringTIDRef);

    static void Choose(Person player, uint product) =>
        player.Click<ExtendedButton>($"product {product}", button => button.GetAbove<NormalShopItem>()?.Product.m_uID == product);

    static void Claim(Person player, uint reward) =>
        player.Click<ExtendedButton>($"reward {reward}", button => button.GetAbove<SpecialShopItem>()?.ITEM_ID == reward);

    static uint[] Claimable() =>
        [.. Person.Seen<SpecialShopItem>()
            .Where(row => row.Alive && row.GetBelow<ExtendedButton>()!.interactable)
            .Select(row => row.ITEM_ID).Order()];

    static void Dismiss(Person player)
    {
        player.WaitForServer();
        player.Watch(1);
        VezUIManager.Instance.HidePopupUI(VezUIManager.Instance.GetActivePopup() is >= PopupUIType.UIType_Message and var dialog ? dialog : default);
        player.Watch(0.3f);
    }

    [Theory, MemberData(nameof(Languages))]
    public void Gold_is_bought_a_limit_greys_its_row_and_what_is_missing_is_said(SystemLanguage language)
    {
        var player = Begin($"S{language}", CharacterConstant.SINA, language, "addcash 150");
        OpenShop(player, "Shop_Nomal");
        Choose(player, 101);
        player.Shoot("package");
        if (language == SystemLanguage.Korean)
        {
            player.Click(204010006);
            player.Shoot("terms");
            player.Click(Yes);
        }
        player.Do("Purchase");
        Dismiss(player);
        player.Shoot("packages");
        var satchel = Person.Seen<NormalShopItem>().Single(row => row.Product.m_uID == 101);
        Assert.True(satchel.Get<UIGrayScale>()!.GrayedOut && !satchel.GetBelow<ExtendedButton>()!.interactable);

        Tab(player, ShopTapType.GOLD_TAP);
        Choose(player, 301);
        player.Do("Purchase");
        player.Shoot("bought");
        Dismiss(player);
        player.Shoot("gold");
        Assert.Equal((30, 70_000, 12), (Cash, Hero.gold, VezDataManager.User.mileage_point));

        Choose(player, 303);
        player.Click("Purchase");
        player.Click(Yes);
        Assert.Equal((uint)ShopTapType.CASH_TAP, Hero.SelectNormalShopTab);
        player.Shoot("garnet");
        Choose(player, 202);
        player.Read(204010102);
        player.Click(Yes);
        foreach (var tab in new[] { ShopTapType.STAMINA_TAP, ShopTapType.GENERAL_TAP, ShopTapType.HONOR_TAP })
        {
            Tab(player, tab);
            player.Shoot($"{tab}");
        }
        Choose(player, 601);
        player.Click("Purchase");
        player.Read(200020055);
        player.CompareWithFreshSignIn();
    }

    [Fact]
    public void Whoever_lacks_something_finds_the_shop_uncovered_and_then_what_he_has_bought()
    {
        const uint whetstones = 501, unsealing = 503;
        var player = Begin("Poor", "addgold 5000", "addboxes 7");
        player.Click("HeroInfo");
        player.Click(nameof(PopupUIType.LobbyHeroInventory));
        player.Click("Expand");
        player.Click("More");
        player.Watch(1);
        player.Press(Key.Enter);
        player.WaitFor("the shop", () => VezUIManager.Instance.GetActivePopup() == PopupUIType.LobbyShopNormalPopupUI);
        Assert.False(VezUIManager.Instance.FindActivePopupUI(PopupUIType.LobbyInventoryExpand));

        VezUIManager.Instance.HideAllPopupUI();
        player.Click("HeroInfo");
        player.Click(nameof(PopupUIType.LobbyStorageBox));
        Buy(whetstones);
        player.Read("Dull Whetstone");

        player.Cheat("addgold 5000");
        player.Open("Missions");
        Buy(whetstones);
        player.Read("10000/10000"); // Gold to be spent

        player.Cheat("addgold 3000");
        VezProxyManager.GetGameProxy()!.ShowPopupUI(PopupUIType.LobbyZarnOvrinBoxPopupUI);
        player.Read("x7");
        Buy(unsealing);
        player.WaitFor("a box that can be opened", () => Person.CanClick("Open") && IsLit("OLD"));

        static bool IsLit(string tab) =>
            Person.Seen<TabToggle>().Single(one => one.Name == tab).GetBelow<LobbyAlram>()!.GetBelow<Image>();

        void Buy(uint product)
        {
            player.Click("Shops");
            player.Watch(0.5f);
            player.Do("Shop_Nomal");
            Tab(player, ShopTapType.GENERAL_TAP);
            Choose(player, product);
            player.Do("Purchase");
            Dismiss(player);
            player.Press(Key.Escape);
            player.Shoot($"after {product}");
        }
    }

    [Theory, MemberData(nameof(Languages))]
    public void A_subscription_is_claimed_waited_for_and_claimed_again(SystemLanguage language)
    {
        server.StartsAt = new(2030, 1, 9, 23, 57, 0);
        var player = Begin($"M{language}", CharacterConstant.RAI, language, "addcash 300", "setlevel 12");
        OpenShop(player, "Shop_Special");
        player.Shoot("offer");
        Assert.Empty(Claimable());
        player.WaitForServer();
        var tab = Hero.SelectSpecialShopTab;
        // There is none: the server is told, and the shop stays as it is.
        VezProxyManager.GetGameProxy()!.OnChangeShopToggle(9999u);
        Assert.Equal((true, tab), (VezNetworkManger.Web!.IsExchanging, Hero.SelectSpecialShopTab));
        player.Do("Buy");
        player.Do("Purchase");
        Dismiss(player);
        player.Read(Subscribed);
        Assert.Equal([80100u, 80101], Claimable());
        Assert.Contains(Person.Seen<Image>(),
            image => image.Sprite?.Name == "Badge" && image.GetAbove<TabToggle>() is { IsOn: true });
        player.Shoot("subscribed");
        foreach (var reward in new[] { 80100u, 80101u })
        {
            Claim(player, reward);
            Dismiss(player);
        }
        Assert.Equal((112, 0), (Cash, Claimable().Length));

        var left = Hero.DicSpecialProductInfo[801].AcquisitionConditionValue;
        // The game plays its minutes in no time, and has already counted some.
        server.Skip(TimeSpan.FromSeconds(left + 60));
        player.WaitFor("the next day", () => Claimable() is [80102], (float)left + 5);
        Claim(player, 80102);
        Dismiss(player);
        Assert.Equal(124, Cash);

        Tab(player, ShopTapType.CHARACTER_LEVEL_01_TAP);
        player.Shoot("growth");
        Assert.Equal([100201u], Claimable());
        Claim(player, 100201);
        Dismiss(player);
        player.Click("Buy");
        player.Click("Purchase");
        player.Do(Yes);
        Assert.Equal(PopupUIType.LobbyShopNormalPopupUI, VezUIManager.Instance.GetActivePopup());
        Assert.Equal((uint)ShopTapType.CASH_TAP, Hero.SelectNormalShopTab);
        player.Press(Key.Escape);
        Assert.False(VezUIManager.Instance.FindActivePopupUI(PopupUIType.LobbyShopSpecialPopupUI));
        player.CompareWithFreshSignIn();
        player.WaitFor("the subscriptions", () => Hero.DicSpecialProductInfo.Count == 2);
        Assert.Equal([80103, 100202], Hero.DicSpecialProductInfo.Values.Select(owned => owned.ShouldReceiveTemplateId).Order().ToList());
    }
}
