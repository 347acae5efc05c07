/*
 * Drives the lobby's menu, title bar and server replies, and checks what players would see or be
 * sent to. Open puts simple StandIn screens in place of real ones, while a Listener writes game
 * events down as short strings in one shared list. Replies are queued on the PretendedServer
 * before a request is made, and After sends the request, steps the world until the exchange is
 * over and returns what was heard. Dispose puts back the static state that would otherwise reach
 * the next test.
 */
using Engine.Core;
using Engine.Device;
using Engine.UI;
using Game.App;
using Game.Model;
using Game.Tests.Net;
using Game.UI.Account;
using Game.UI.Framework;
using Game.UI.Lobby;
using Game.UI.Social;
using OvrinProtocol;
using Rules.Model;
using Rules.Tables;
using static Game.UI.Framework.PopupUIType;
using static Rules.Tables.LobbyModeType;

namespace Game.Tests;

/// <summary>The lobby's menu and title bar, with stand-ins for the screens behind them.</summary>
public sealed class LobbyMenuTests : IDisposable
{
    readonly GameFixture game = new();
    readonly PretendedServer server = new();
    /// <summary>
    /// Read before the constructor replaces Current, so that Dispose can put the earlier services
    /// back.
    /// </summary>
    readonly IPlatformServices before = IPlatformServices.Current;
    readonly PretendedServices phone = new();
    readonly List<string> heard;

    public LobbyMenuTests()
    {
        IPlatformServices.Current = phone;
        game.PlayToTitle();
        game.PlayToLobby();
        // Added once the lobby is open, so events from the way there are not in the list.
        heard = new GameObject("Listener").Add<Listener>().Heard;
    }

    public void Dispose()
    {
        // GameData is reached statically and outlives the test, so flags that a test or a menu
        // press has set are cleared here.
        var data = VezDataManager.GameData;
        data.IsNormalShopOpenByBanner = false;
        data.IsSpecialShopOpenBySubsCheck = false;
        data.IsOpendLobbyBottomMenu = false;
        IPlatformServices.Current = before;
        server.Dispose();
        game.Dispose();
    }

    /// <summary>
    /// Turns events into words that tests can compare. For high popups it notes the argument
    /// instead of the type, which is how the address of a help page gets into the list.
    /// </summary>
    sealed class Listener : EventMessageHandler
    {
        public readonly List<string> Heard = [];

        public override void OnShowPopup(PopupUIType type, object? obj) => Heard.Add($"{type}");
        public override void OnShowHighPopup(PopupUIType type, object? obj) => Heard.Add($"{obj}");
        public override void OnResEnterPurchaseShop(ShopType shopType) => Heard.Add($"in {shopType}");
        public override void OnResGetMailCount(int count) => Heard.Add($"{count} letters");
        public override void OnResGetMyGuildInfo() => Heard.Add("own guild");
    }

    sealed class StandIn : UIPopup
    {
        public PopupUIType Type;

        public override PopupUIType GetPopupUIType() => Type;
        /// <summary>
        /// The popup name is the name of the type, so the bar's title tells which screen it
        /// follows.
        /// </summary>
        protected override void OnShowPopup(object? obj) => m_strPopupName = $"{Type}";
        /// <summary>
        /// Takes back the goods set for this screen, so that they don't stay on the bar when it
        /// closes.
        /// </summary>
        protected override void OnHidePopup() => Events.OnSetInactiveMoneyType();
    }

    static VezUIManager UI => VezUIManager.Instance;
    static GameProxy Events => VezProxyManager.GetGameProxy()!;
    static PopupTitleInfoUI Bar => UI.GetPopupTitleInfoUI()!;
    static LobbyUI Menu => LobbyUI.Current!;
    /// <summary>
    /// Sorted by name, so that the expected strings don't depend on the order of the slots.
    /// </summary>
    static string Goods => string.Join(' ', Bar.Goods.GetMoneys
        .Where(slot => slot.Value!.ActiveSelf)
        .Select(slot => $"{slot.Key}")
        .Order());

    /// <summary>
    /// Also false if the object itself is on but a parent is off. A name that doesn't exist makes
    /// the test fail with an exception.
    /// </summary>
    static bool Shows(string name) => Bar.Transform.FindDescendant(name)!.GameObject.ActiveInHierarchy;

    static bool Says(string words) => Bar.GameObject.GetAllBelow<Text>().Exists(text => text.Value == words);

    static StandIn Open(PopupUIType type)
    {
        var made = new GameObject($"{type}");
        made.Add<Canvas>();
        made.Transform.SetParent(UI.GetDynamicPanel(), false);
        var screen = made.Add<StandIn>();
        // Must be set before AddPopupUI, since GetPopupUIType answers with it.
        screen.Type = type;
        UI.AddPopupUI(screen);
        // Shows the screen directly through the UI manager, so the Listener doesn't hear of it.
        UI.ShowPopupUI(type, 0);
        return screen;
    }

    /// <summary>Asks the server for something, and answers what was heard until all replies had come.</summary>
    string After(Action<Game.Net.WebNet> ask)
    {
        var web = VezNetworkManger.Web!;
        // Finishes earlier exchanges first, so that their events are cleared and not counted as
        // results of this request.
        Settle();
        heard.Clear();
        ask(web);
        Settle();
        Settle(); // a reply may have asked for more
        return string.Join(", ", heard);

        // Replies come in the order of their requests, and the screens may ask for something by themselves.
        void Settle()
        {
            // This request is the last in the queue, so once its reply is in, those before it have
            // been answered too.
            web.ReqFriendList(FriendCategoryType.My_Friend, 1, false);
            // Steps the world by hand, as replies are handled there. After 20 seconds without an
            // end the test fails instead of hanging.
            Assert.True(SpinWait.SpinUntil(() =>
            {
                game.World.Step(0.01f);
                return !web.IsExchanging;
            }, TimeSpan.FromSeconds(20)));
        }
    }

    [Fact]
    public void Shortcuts_press_the_buttons_on_the_way()
    {
        const string zarn = "LobbyWorldUI LobbyZarnEntrancePopupUI LobbyZarnLevelPopupUI LobbyZarnStagePopupUI";
        // Two levels in a row: after 501 there is a next one to go to, after 502 there is none.
        TableRows.Fill(Tables.Zarn, new ZarnInfo { m_uID = 501, m_iLevel = 41 }, new ZarnInfo { m_uID = 502, m_iLevel = 42 });
        // The real ones would look for rows that these tables don't have.
        Open(LobbyChallengeUI);
        Open(LobbyDailyDungeonUI);
        Open(LobbyZarnEntrancePopupUI);
        Open(LobbyZarnLevelPopupUI);
        Open(LobbyZarnStagePopupUI);
        Open(WorldBossLobby);
        VezDataManager.Hero.currentBattleType = BattleType.DUEL;

        Assert.Equal("LobbyBattleUI", ScreensOnTheWay(MODE_PVP));
        Assert.Equal("LobbyBattleUI", ScreensOnTheWay(MODE_ARENA));
        Assert.Equal("LobbyChallengeUI LobbyDailyDungeonUI", ScreensOnTheWay(MODE_INVASION));
        Assert.Equal(zarn, ScreensOnTheWay(MODE_ZARN_NEXT, after: 501));
        Assert.Equal("", ScreensOnTheWay(MODE_ZARN_NEXT, after: 502)); // that was the last one
        Assert.Equal("WorldBossLobby", ScreensOnTheWay(MODE_WORLDBOSS));
        // This mode has no screen to lead to, so nothing is heard.
        Assert.Equal("", ScreensOnTheWay(MODE_TIMESHOP));

        string ScreensOnTheWay(LobbyModeType mode, uint after = 0)
        {
            heard.Clear();
            // The context tells which stage was played last, and MODE_ZARN_NEXT goes on from
            // there; the other modes are asked with 0.
            VezDataManager.GameData.ZarnStageContext = new() { uID = after };
            Events.GotoLobbyUI(mode);
            // Read without stepping the world, so the screens must have been asked for within the
            // call itself.
            return string.Join(' ', heard);
        }
    }

    [Fact]
    public void The_bar_follows_the_screens_with_title_goods_and_help()
    {
        Assert.Equal(13, Bar.Goods.GetMoneys.Count(slot => slot.Value));
        Open(PvPPopupUI);
        Open(LobbyGachaUI);
        // Adds MILEAGE to the goods that the gacha screen shows anyway.
        Events.OnSetActiveMoneyType(MoneyType.MILEAGE);
        Assert.Equal(("CASH GOLD MILEAGE", true, false), (Goods, Says("LobbyGachaUI"), Shows("Help")));
        MessagePopupExtension.SystemDlg("A notice");
        // A notice on top hides the help button, although the screen below has not changed.
        Assert.False(Shows("Help"));

        // Going back leaves the bar with the title and goods of PvPPopupUI, and MILEAGE is gone
        // with the screen it was set for.
        Bar.OnClickHidePopupUI();
        Assert.Equal(("CASH GOLD HONOR_POINT PVP_TICKET", true, true), (Goods, Says("PvPPopupUI"), Shows("Help")));
        // The row must carry the current channel code to be found. Its post 9999 doesn't exist, so
        // the page opened ends in 0.
        TableRows.Fill(Tables.Help, new CafePostInfo
        {
            m_uID = 50,
            m_szLanguageCode = Community.ChannelCode,
            m_iDuePVPlHelpPostID = 9999,
        });
        Bar.OnClickHelp();
        Assert.Equal([$"Pages/Articles/{Community.ChannelCode}/0"], heard); // nobody has written that one
        UI.HidePopupUI(GameOptionWebView);

        // This view keeps the title of the screen beneath it, even when the bar is told to
        // refresh.
        Open(LobbyDetailStatViewUI);
        Bar.OnRefreshUITitle();
        Assert.True(Says("PvPPopupUI"));
        Open(GachaResultPopupUI);
        Assert.Equal((false, false, true), (Shows("Back"), Shows("RightTop"), Shows("News")));

        // With no screen left the bar returns to the lobby's own state: STAMINA among the goods,
        // the menu button, and neither back nor help.
        UI.HideAllPopupUI();
        Assert.Equal(("CASH GOLD STAMINA", true, false, false), (Goods, Shows("Menu"), Shows("Back"), Shows("Help")));
    }

    [Fact]
    public void What_folds_out_ignores_a_press_while_it_moves()
    {
        var doors = (RectTransform)Menu.Transform.FindDescendant("Doors")!;
        Menu.OnUIClickBottomGroupAnimation();
        // This press comes while the doors still move. If it counted, the menu would end up closed
        // and the flag false.
        Menu.OnUIClickBottomGroupAnimation();
        game.World.Play(seconds: 1);
        Assert.Equal((true, 0), (VezDataManager.GameData.IsOpendLobbyBottomMenu, doors.AnchoredPosition.X));
        // Closing and opening are asked with no time in between, and the doors must still stand at
        // 0.
        Events.OnActiveLobbyBottomGroupAnimator(false);
        Events.OnActiveLobbyBottomGroupAnimator(true);
        Assert.Equal(0, doors.AnchoredPosition.X);

        var store = Menu.Transform.FindDescendant("Google")!;
        var fold = store.FindDescendant("Fold")!.Get<CanvasGroup>()!;
        Assert.False(store.GameObject.ActiveSelf);
        phone.SignIn(LoginGoogle.ServiceName, static _ => { });
        phone.Answer(isSignedIn: true);
        // The button depends on the sign-in but is brought up to date by this call.
        Menu.OnActiveAchieveAndLeaderBoardButton();
        game.World.Play(seconds: 1);
        Menu.OnClickGoogleButton();
        // As with the doors, the second press falls into the movement and is ignored, so the fold
        // ends fully visible.
        Menu.OnClickGoogleButton();
        game.World.Play(seconds: 1);
        Assert.Equal(1, fold.Alpha);
        store.FindDescendant("Ranks")!.Get<IPointerClick>()!.OnPointerClick(new());
        Assert.Contains("scores", phone.Told);
        // Opening a screen folds the buttons in again without a press.
        Open(LobbySkillUI);
        game.World.Play(seconds: 1);
        Assert.Equal(0, fold.Alpha);
    }

    [Fact]
    public void The_other_store_folds_out_for_who_has_signed_in_with_it()
    {
        var store = Menu.Transform.FindDescendant("Apple")!;
        var fold = store.FindDescendant("Fold")!.Get<CanvasGroup>()!;
        Assert.False(store.GameObject.ActiveSelf);
        VezLoginManager.Instance.GuestToConvertPlatform(LoginType.GameCenter);
        Menu.OnActiveAchieveAndLeaderBoardButton();
        // The first press unfolds and the second folds in. A second of play before each lets the
        // last movement end, or the press would be ignored.
        foreach (var shown in (int[])[1, 0])
        {
            game.World.Play(seconds: 1);
            store.FindDescendant("Store")!.Get<IPointerClick>()!.OnPointerClick(new());
            game.World.Play(seconds: 1);
            Assert.Equal(shown, fold.Alpha);
        }
    }

    [Fact]
    public void A_shop_opens_when_the_server_has_answered_unless_something_else_asked()
    {
        var data = VezDataManager.GameData;
        // Replies to the same message are used up in order: the menu press takes the first, the
        // banner case the second, and the special shop the third.
        foreach (var type in (ReadOnlySpan<int>)[1, 1, 2])
            server.Reply(MsgID.MsgEnterPurchaseShop, ErrorCode.Ok, new EnterPurchaseShopResponse
            {
                ShopType = type,
                DicShopLimit = { [101] = new() { BuyCount = 2 } },
            });
        Assert.Equal("LobbyShopNormalPopupUI, in GENERAL_SHOP", After(_ => Menu.OnUIClickShop()));
        Assert.Equal(2, VezDataManager.Hero.ShopLimitData[101].BuyCount);
        // The banner flag says that the shop was entered for another purpose, so the reply must
        // not open the shop screen.
        data.IsNormalShopOpenByBanner = true;
        Assert.DoesNotContain("LobbyShopNormalPopupUI", After(web => web.ReqEnterPurchaseNormalShop()));

        TableRows.Fill(Tables.ShopProduct, new ShopProductInfo
        {
            m_uID = 1002,
            m_ePurchasesPriceType = PurchasePriceType.AUTO_PURCHASE,
        });
        // The refusal is enough here, because the test looks only at the request that was sent.
        server.Reply(MsgID.MsgPurchaseShop, ErrorCode.NotExsitsUseridx);
        data.IsSpecialShopOpenBySubsCheck = true;
        Assert.Equal("in SPECIAL_SHOP", After(web => web.ReqEnterPurchaseSpecialShop()));
        // Nobody bought anything by hand: with the subscription flag set, the shop's reply makes
        // the client order the AUTO_PURCHASE product itself.
        Assert.Equal(1002u, server.Last<PurchaseShopRequest>(MsgID.MsgPurchaseShop).ShopProductTemplateId);
    }

    [Fact]
    public void Mail_and_friends_are_what_the_server_says()
    {
        server.Reply(MsgID.MsgGetMailCount, ErrorCode.Ok, new GetMailCountResponse { MailCount = 3 });
        server.Reply(MsgID.MsgGetMailCount, ErrorCode.Ok, new GetMailCountResponse { MailCount = 0 });
        // Taken by the friend list request that After sends while settling, not by one of this
        // test.
        server.Reply(MsgID.MsgFriendList, ErrorCode.Ok, new FriendListResponse
        {
            FriendListType = E_FRIEND_LIST_TYPE.FriendList,
            FriendListMap = { [9] = new() { Nickname = "Maro" } },
        });
        Assert.Equal("3 letters", After(web => web.ReqGetMailCount()));
        Assert.True(VezDataManager.GameData.IsNewPost);
        Assert.Equal("Maro", VezDataManager.Hero.friendList[9].NickName);

        // He has looked into the box, and plays another hero now.
        VezBadgeManager.Instance.InitNoticeDatas();
        VezDataManager.GameData.m_PostList.Add(new());
        Assert.True(VezBadgeManager.Instance.GetValue("Mail"));
        // The reply alone puts the badge out: a count of 0 must win over the letter still added to
        // m_PostList, with no update call from the test.
        Assert.Equal("0 letters", After(web => web.ReqGetMailCount()));
        Assert.False(VezBadgeManager.Instance.GetValue("Mail"));
    }

    [Fact]
    public void Who_is_let_into_a_guild_meanwhile_sees_it_in_place_of_the_list()
    {
        var hero = VezDataManager.Hero;
        server.Reply(MsgID.MsgRecommendGuild, ErrorCode.Ok, new RecommendGuildResponse
        {
            RecommendedGuild = { new OvrinCommon.Guild { GuildIdx = 4 }, new OvrinCommon.Guild { GuildIdx = 5 } },
            JoinWaitingGuild = { new OvrinCommon.Guild { GuildIdx = 5 } },
        });
        // The second request is refused because the player is in a guild by now. The client then
        // asks for that guild and gets the reply queued next.
        server.Reply(MsgID.MsgRecommendGuild, ErrorCode.AlreadyJoinedGuild);
        ReplyWithGuild(new() { GuildIdx = 5 });
        Assert.Equal("LobbyGuildPopupUI", After(web => web.ReqRecommendGuild()));
        // Guild 5 is also in the waiting list, so it is marked, while 4 is not.
        Assert.Equal([false, true], hero.RecommendGuildList.Select(guild => guild.IsWaiting));

        Assert.Equal("own guild", After(web => web.ReqRecommendGuild()));
        Assert.Equal(5, hero.GuildIdx);
    }

    [Fact]
    public void Who_has_been_sent_away_is_told_and_sees_other_guilds_only_where_he_asks_for_his_own()
    {
        // Used by the last call only, where the missing guild leads on to a request for the list.
        server.Reply(MsgID.MsgRecommendGuild, ErrorCode.Ok, new RecommendGuildResponse());
        server.Reply(MsgID.MsgGetMyGuildInfo, ErrorCode.DonotHaveGuild);
        server.Reply(MsgID.MsgGetMyGuildInfo, ErrorCode.DonotHaveGuild);
        TableRows.Fill(Tables.String, new StringContext { m_uID = Texts.NoLongerInGuild, m_szData = "Gone" });

        VezDataManager.Hero.GuildIdx = 5;
        Assert.Equal("own guild", After(web => web.ReqGetMyGuildInfo(false)));
        // The refusal shows the text and sets GuildIdx to 0, which is why it is set to 5 again
        // before the second try.
        Assert.Equal(("Gone", 0), (GameFixture.Dialog, VezDataManager.Hero.GuildIdx));

        VezDataManager.Hero.GuildIdx = 5;
        // With true, the client goes on to the list of guilds and opens its screen; with false it
        // stops after the news.
        Assert.Equal("own guild, LobbyGuildPopupUI", After(web => web.ReqGetMyGuildInfo(true)));
    }

    [Fact]
    public void A_master_who_changes_the_arms_keeps_the_notice_that_a_deputy_has_written()
    {
        // The notice reaches the client through this reply, so it has to be loaded before the arms
        // are changed.
        ReplyWithGuild(new() { GuildIdx = 5, Notice = "Soup at noon", Arms = 1 });
        Assert.Equal("own guild", After(web => web.ReqGetMyGuildInfo(false)));
        server.Reply(MsgID.MsgModifyGuildSetting, ErrorCode.Ok, new ModifyGuildSettingResponse
        {
            MyGuildInfo = new() { GuildInfo = new() { GuildIdx = 5 } },
        });

        // Only the arms are chosen here, but the request carries the notice too, so it must be
        // filled from the loaded guild or the text would be lost.
        After(_ => new GameObject("Settings").Add<GuildJoinSettingPopupUI>().OnGuildMarkSetting(new() { m_uID = 3 }));

        var settings = server.Last<ModifyGuildSettingRequest>(MsgID.MsgModifyGuildSetting);
        Assert.Equal(("Soup at noon", 3), (settings.Notice, settings.Arms));
    }

    /// <summary>
    /// Queues one reply, so a test needs one call for each time the own guild is to be loaded
    /// successfully.
    /// </summary>
    void ReplyWithGuild(OvrinCommon.Guild guild) =>
        server.Reply(MsgID.MsgGetMyGuildInfo, ErrorCode.Ok, new GetMyGuildInfoResponse { MyGuildInfo = new() { GuildInfo = guild } });
}
