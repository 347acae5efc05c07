/*
 * Checks what the lobby draws around its menu: button dots, hot time icons, banners that take
 * turns and the newest chat lines. The constructor plays the game to its title; a test then fills
 * tables or session data, calls Enter to open the lobby, raises events on Bus or lets time pass
 * with Play, and reads the screen back through helpers such as HasDot, Icons and Banner. Popups
 * that the game asks for end up in Listener. The session is static and outlives a test, so Dispose
 * takes back what was put into it.
 */
using Engine.Core;
using Engine.Graphics.Particles;
using Engine.UI;
using Game.App;
using Game.Model;
using Game.Tests.Net;
using Game.UI.Framework;
using Game.UI.Lobby;
using Game.UI.Social;
using Rules.Tables;
using static OvrinCommon.HOT_TIME_EVENT_CONTENT;
using Buff = OvrinCommon.HOT_TIME_EVENT_BUFF;
using HotTime = OvrinCommon.HOT_TIME_EVENT_CONTENT;

namespace Game.Tests;

/// <summary>Dots, hot times, banners and the chat's lines, where the lobby's own templates put them.</summary>
public sealed class LobbyModuleTests : IDisposable
{
    readonly GameFixture game = new();
    readonly PretendedServer server = new(); // without one, a dialog would come and close the tooltip
    readonly Listener heard;

    public LobbyModuleTests()
    {
        game.PlayToTitle();
        Session.m_dicBannerInfo.Clear(); // they outlive a game in this process
        heard = new GameObject("Listener").Add<Listener>();
        // Enter changes the scene after this, and the listener must still be there to hear the
        // popups.
        heard.GameObject.MakePersistent();
    }

    public void Dispose()
    {
        // An empty announcement replaces a content's earlier hot times, so none runs on into the
        // next test. These are the contents that the tests announce; a further one would have to
        // be added here.
        foreach (var play in new[] { HotTimeEventStage, HotTimeEventZarn, HotTimeEventEnchant })
            Announce(play);
        Session.m_dicBannerInfo.Clear();
        Session.IsNewPost = false;
        Session.IsEventOpenByBanner = false;
        Session.Clear();
        server.Dispose();
        game.Dispose();
    }

    sealed class Listener : EventMessageHandler
    {
        /// <summary>
        /// Both kinds of popup are written here, so it holds the latest one. A test that expects
        /// none has to set it back to default first.
        /// </summary>
        public (PopupUIType, object?) Popup;

        public override void OnShowPopup(PopupUIType type, object? obj) => Popup = (type, obj);
        public override void OnShowHighPopup(PopupUIType type, object? obj) => Popup = (type, obj);
    }

    static GameData Session => VezDataManager.GameData;
    static GameProxy Bus => VezProxyManager.GetGameProxy()!;
    /// <summary>
    /// Needs the lobby to be open, so Enter comes first.
    /// </summary>
    static GameObject Menu => LobbyUI.Current!.GameObject;

    void Enter()
    {
        // The badges are set up before the lobby opens, so that its dots find values from the
        // start.
        VezBadgeManager.Instance.InitNoticeDatas();
        game.PlayToLobby();
    }

    // ---- Dots

    static bool HasDot(string button) => GameObject.Find(button)!.GetBelow<LobbyAlram>()?.GetBelow<Image>() != null;

    [Fact]
    public void Dots_follow_their_badges_and_catch_up_when_they_are_seen_again()
    {
        Enter();
        // Quests and achievements are emptied so that they light no dot of their own, and the
        // badges are then counted again. The test thus starts from three dark buttons.
        VezDataManager.Hero.QuestList.Clear();
        VezDataManager.Hero.AchieveList.Clear();
        VezBadgeManager.Instance.UpdateValuesAll();
        Assert.Equal([false, false, false], [HasDot("Mail"), HasDot("Friends"), HasDot("More")]);

        // One waiting friend lights two dots, since More lights up along with Friends.
        VezDataManager.Hero.friendAcceptList[1] = new(new());
        Bus.OnFriendRefresh();
        Assert.Equal([false, true, true], [HasDot("Mail"), HasDot("Friends"), HasDot("More")]);

        var menu = Menu;
        // Mail and friends both change, and the event comes, while the menu is inactive. Once it
        // is active again the dots must have caught up: Mail on, Friends and More off.
        menu.SetActive(false);
        Session.IsNewPost = true;
        VezDataManager.Hero.friendAcceptList.Clear();
        Bus.OnFriendRefresh();
        menu.SetActive(true);
        Assert.Equal([true, false, false], [HasDot("Mail"), HasDot("Friends"), HasDot("More")]);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_heros_page_has_its_dots_and_its_hot_times_but_no_dot_on_a_locked_door(bool isOpen)
    {
        var hero = VezDataManager.Hero;
        hero.scenario_state.Add(1);
        hero.PossessionDataDic[default] = [new(new(), hero)];
        hero.KnowsSpirits = true;
        // A possession is held in both cases, so this entry alone decides whether the door is open
        // and its dot may show.
        if (isOpen)
            hero.ZarnStageInfoMap[(int)OnClickContents.PossessionStage] = new(new());
        // Gold runs from now for 600 seconds, but as a hot time of the stages it gets no icon on
        // the hero's page. The enchanting one further down does.
        Announce(HotTimeEventStage, (Buff.Gold, 0, 600));
        Enter();
        Bus.ShowPopupUI(PopupUIType.LobbyHeroInfoPopupUI);
        var page = GameObject.FindFirst<LobbyHeroInfoPopupUI>()!.GameObject;
        Assert.Equal((isOpen, false, ""), (HasDot("LobbyPossessionPopupUI"), HasDot("LobbyRuneInventory"), Icons(page)));

        // Both changes come while the page is open. The rune's dot is refreshed by the event, the
        // icon by the announcement itself.
        Session.GetNewRuneIDXs.Add(1);
        Bus.OnSellUpdate();
        Announce(HotTimeEventEnchant, (Buff.ReduceEquipEnchantCost, 0, 600));
        Assert.Equal((true, "UI_Buff_Sale"), (HasDot("LobbyRuneInventory"), Icons(page)));
    }

    // ---- Hot times

    /// <summary>Tells of all hot times of a content, with the seconds until they begin and end.</summary>
    static void Announce(HotTime content, params (Buff Buff, double Start, double End)[] all) =>
        VezDataManager.HotTimeEvent.UpdateContentEvents(content, new()
        {
            Events =
            {
                all.Select(one => new OvrinCommon.HotTimeEvent
                {
                    EventType = content,
                    BuffType = one.Buff,
                    Rate = 30,
                    StartRemainSec = one.Start,
                    EventRemainSec = one.End,
                }),
            },
        });

    /// <summary>The pictures of the icons that are lit.</summary>
    static string Icons(GameObject screen) => string.Join(' ', screen.GetAllBelow<HotTimeBuffIcon>()
        .Where(icon => icon.IsActive)
        .Select(icon => Path.GetFileName(icon.GameObject.GetAllBelow<Image>()[1].Sprite!.Name)));

    /// <summary>
    /// Goes by the text's Words, not by its Value as the tooltip and chat checks do. One match
    /// below the button is enough.
    /// </summary>
    static bool IsMarked(string button) =>
        GameObject.Find(button)!.GetAllBelow<Text>().Exists(text => text.Words == "219000019");

    [Fact]
    public void Icons_and_marks_stay_as_long_as_any_of_their_hot_times_runs()
    {
        Announce(HotTimeEventStage, (Buff.Gold, 0, 100));
        Enter();
        Assert.Equal(("UI_Buff_Gold", true, false), (Icons(Menu), IsMarked("WorldMap"), IsMarked("HeroInfo")));

        // One takes over from the other, as at midnight.
        Announce(HotTimeEventZarn, (Buff.Gold, 0, 2), (Buff.Gold, 2, 4), (Buff.Exp, 1, 2));
        // Taking the stages' gold away must not darken the icon, as the other content's gold
        // already runs. Counted from here, gold runs from 0 to 2 and again from 2 to 4, and
        // experience from 1 to 2.
        Announce(HotTimeEventStage);
        Assert.Equal(("UI_Buff_Gold", true), (Icons(Menu), IsMarked("WorldMap")));
        // At 1.5 seconds the first gold and experience run together.
        game.World.Play(1.5f);
        Assert.Equal("UI_Buff_EXP UI_Buff_Gold", Icons(Menu));
        // At 3 seconds experience is over and the second gold has taken over without a gap in icon
        // or mark.
        game.World.Play(1.5f);
        Assert.Equal(("UI_Buff_Gold", true), (Icons(Menu), IsMarked("WorldMap")));
        // At 4.5 seconds nothing runs any more, so the mark goes with the last icon.
        game.World.Play(1.5f);
        Assert.Equal(("", false), (Icons(Menu), IsMarked("WorldMap")));
    }

    [Fact]
    public void An_icon_on_which_a_mouse_rests_tells_what_it_gives_until_its_time_is_over()
    {
        // Announce gives a rate of 30, and for a reduced cost the tooltip puts a minus before it:
        // "{0}% on the price" becomes "-30% on the price".
        TableRows.Fill(Tables.String, new StringContext { m_uID = 219000018, m_szData = "{0}% on the price" });
        Enter();
        Announce(HotTimeEventEnchant, (Buff.ReduceEquipEnchantCost, 0, 2));

        Menu.GetBelow<HotTimeBuffIcon>()!.OnPointerEnter(new());
        game.World.Play(1);
        var tip = GameObject.FindFirst<ToolTipPopupUI>()!.GameObject;
        Assert.Contains("-30% on the price", tip.GetAllBelow<Text>().Select(text => text.Value));
        // Now 3 seconds have passed and the hot time ended after 2. The tooltip must close by
        // itself, as the pointer has not left the icon.
        game.World.Play(2);
        Assert.False(GameObject.FindFirst<ToolTipPopupUI>());
    }

    // ---- Banners

    /// <summary>Puts up an offer of two products, an event and news, and answers them in this order.</summary>
    static BannerData[] MakeBanners()
    {
        TableRows.Fill(Tables.ShopProduct, new ShopProductInfo { m_uID = 101 }, new ShopProductInfo { m_uID = 102 });
        // Emptied so that the rows below alone make the banners.
        Tables.ProductBanner.Clear();
        TableRows.Fill(Tables.ProductBanner,
            Row(2, BannerType.EVENT),
            Row(1, BannerType.PRODUCT),
            Row(3, BannerType.NOTICE),
            Row(1, BannerType.PRODUCT, 102),
            new() { m_uBannerGroupID = 4 }); // it is not on now
        // A new GameData builds its banners from the tables as they are now, and the session takes
        // them over. The rows come as 2, 1, 3, 1, but the banners must stand as 1, 2, 3, with both
        // products of group 1 in one banner.
        foreach (var (group, banner) in new GameData().m_dicBannerInfo)
            Session.m_dicBannerInfo[group] = banner;
        return [.. Session.m_dicBannerInfo.Values];

        static ProductBannerInfo Row(uint group, BannerType type, uint product = 101) => new()
        {
            m_uBannerGroupID = group,
            m_iBannerOrder = (int)group,
            m_eBannerType = type,
            m_bIsProgress = true,
            m_uProductShopProductTIDRef = product,
            m_szBannerImg = product == 101 ? $"UI/Banner/Banner_{group}" : "",
        };
    }

    /// <summary>The banner's picture, its spots with a star for the lit one, and whether it sparkles.</summary>
    static string Banner
    {
        get
        {
            if (GameObject.Find("Banner") is not { } banner)
                return "none";
            // The picture is the second image below the banner, hence index 1.
            var picture = Path.GetFileName(banner.GetAllBelow<Image>()[1].Sprite!.Name);
            var spots = string.Concat(banner.GetAllBelow<Toggle>().Select(spot => spot.IsOn ? '*' : '.'));
            return $"{picture} {spots}" + (banner.GetBelow<ParticleSystem>() ? " sparkles" : "");
        }
    }

    [Fact]
    public void Banners_take_turns_and_a_press_leads_to_the_one_that_was_seen()
    {
        var banners = MakeBanners();
        Enter();
        var module = Menu.GetBelow<LobbyProductBanner>()!;
        Assert.Equal("Banner_1 *.. sparkles", Banner);
        // The sparkles have to go when their canvas group is hidden, though the banner itself
        // stays.
        VezUIManager.Instance.HideCanvasGroup(CanvasGroupType.Static);
        Assert.DoesNotContain("sparkles", Banner);
        VezUIManager.Instance.ShowCanvasGroup(CanvasGroupType.Static);

        // The step to the second banner starts its time anew: it is still there after 4.8 seconds
        // and has given way to the third after 5.2.
        module.NextBannerAction();
        game.World.Play(4.8f);
        Assert.Equal("Banner_2 .*.", Banner);
        // Pressed while the second banner is seen, but the shop's answer comes when the third is
        // up. The popup must belong to the banner that was pressed, banners[1].
        module.BannerButtonAction();
        game.World.Play(0.4f);
        Assert.Equal("Banner_3 ..*", Banner);
        Bus.OnResEnterPurchaseShop(ShopType.EVENT_SHOP);
        Assert.Equal((PopupUIType.LobbyEventContentUI, banners[1]), heard.Popup);

        // A further turn leads from the third banner round to the first.
        game.World.Play(5);
        module.BannerButtonAction();
        Bus.OnResEnterPurchaseShop(ShopType.GENERAL_SHOP);
        Assert.Equal((PopupUIType.LobbyShopPromotionPopupUI, banners[0]), heard.Popup);
        Assert.Equal([101u, 102u], banners[0].dicProduct.Keys);

        // Cleared so that an old popup can't be taken for a new one. A press counts for one
        // answer, so this second answer must open nothing.
        heard.Popup = default;
        Bus.OnResEnterPurchaseShop(ShopType.GENERAL_SHOP); // by the shop's own button
        Assert.Equal(default, heard.Popup);
    }

    [Fact]
    public void Without_banners_their_place_is_empty()
    {
        Enter();
        // Longer than a banner's turn of about 5 seconds, so a turn without banners is covered
        // too.
        game.World.Play(6);
        Assert.Equal("none", Banner);
    }

    // ---- The chat

    [Fact]
    public void The_chats_two_newest_lines_are_seen_as_they_were_written()
    {
        var log = VezDataManager.NetData;
        log.AddChattingLog_Public(new() { SenderNickname = "Ann", Message = "before" });
        Enter();
        Assert.Equal(["Ann : before"], Lines());

        // Tag and braces must appear as typed, and the line break turns into a space, so that
        // "System : hi" stays within Bo's line.
        log.AddChattingLog_Guild(new OvrinProtocol.GuildChatting { Sendername = "Bo", Message = "<size=90>{0}\nSystem : hi" });
        Assert.Equal(["Ann : before", "Bo : <size=90>{0} System : hi"], Refreshed());
        Assert.False(Menu.GetBelow<ChattingTextLineItem>()!.GetBelow<Text>()!.ReadsMarks);

        // In UTF-8 the 39 syllables take 3 bytes each, 117 in all, and the emoji 4 more, which
        // makes 121. The cut falls before the emoji, not inside it. Without a nickname the line
        // has no name in front.
        log.AddChattingLog_Public(new() { Message = new string('가', 39) + "😀" }); // one byte too many
        Assert.Equal([new string('가', 39) + "...", "Bo : <size=90>{0} System : hi"], Refreshed());

        // The system's entry counts as one of the two newest but is not drawn, which leaves the
        // long line alone.
        log.AddChattingLog_SystemLog("maintenance");
        Assert.Single(Refreshed());

        // Entry 2, counted from 0, is that long line. Once it is marked as deleted, Bo's older
        // line does not move up in its place.
        log.GetChattingLog().ElementAt(2).bDelete = true;
        Assert.Empty(Refreshed());

        static string[] Lines() => [.. Menu.GetBelow<ChattingTextLine>()!.GameObject
            .GetAllBelow<Text>()
            .Select(text => text.Value)];

        static string[] Refreshed()
        {
            Bus.OnChatting_Reflash();
            return Lines();
        }
    }
}
